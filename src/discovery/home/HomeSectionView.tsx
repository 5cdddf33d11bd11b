import { memo, type ComponentType, type ReactNode } from 'react';

import type { HomeSection, ProductListItem } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { Row } from '#ui_kit/lists/Row.tsx';

interface SectionProps {
  section: HomeSection | null;
}

/** The items that the home feed has put together under one title, with their categories. */
export const HomeSectionView = memo(function HomeSectionView({ section }: SectionProps): ReactNode {
  return <Section section={section} Card={CardWithCategory} />;
});

function CardWithCategory({ item }: { item: ProductListItem }): ReactNode {
  return <ItemCard item={item} chip={item.categoryName} />;
}

/** A section whose cards don't name the category: for items of one, and in the search. */
export const PlainSectionView = memo(function PlainSectionView({ section }: SectionProps): ReactNode {
  return <Section section={section} Card={ItemCard} />;
});

const mostWithoutLink = 3;

function Section({
  section,
  Card,
}: SectionProps & { Card: ComponentType<{ item: ProductListItem }> }): ReactNode {
  const items = present(section?.items);
  if (!section?.id || items.length === 0) return null;
  const { id, title } = section;

  function viewAll(): void {
    void pushPage('ProductsScreen', { selectedCategoryId: id, selectedCategoryName: title });
  }

  return (
    <Row title={title} onViewAll={items.length > mostWithoutLink ? viewAll : undefined}>
      {items.map((item, index) => (
        <Card key={item.productId ?? index} item={item} />
      ))}
    </Row>
  );
}
