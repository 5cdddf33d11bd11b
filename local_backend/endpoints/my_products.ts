import type { MyProductItem } from '#backend/models/drafts.ts';
import type { Part } from '#backend/models/record.ts';
import type { MemberRequest } from '../api_request.ts';
import { type Handlers, members as forMembers } from '../handling.ts';
import { findCategory } from '../market/categories.ts';
import { productStatuses, statusId } from '../market/configuration/statuses.ts';
import { type Condition, matching, type Product } from '../product_lists.ts';
import { products } from '../tables.ts';

export const myProductEndpoints = {
  /** All of the lender's items at once: this list has no pages. */
  getMyProducts: forMembers((request) => {
    const { store, member, optionalText, texts } = request;
    const conditions: Condition[] = [
      { sql: `memberId = ? and status <> 'removed'`, values: [member.id] },
      ...filters(request),
    ];
    const price = { asc: 'pricePerDay asc nulls last,', desc: 'pricePerDay desc nulls last,' };
    const order = price[optionalText('priceSort') as keyof typeof price] ?? '';
    const statuses = texts('itemsStatuses');
    const found = store
      .select(
        products,
        `where ${conditions.map(({ sql }) => `(${sql})`).join(' and ')} order by ${order} createdDate desc, id`,
        ...conditions.flatMap(({ values }) => [...(values ?? [])]),
      )
      .map((product) => ownItem(request, product))
      .filter(({ statusId: id }) => statuses.length === 0 || statuses.includes(id));
    return { products: found, pageNumber: 0, pageSize: found.length, totalRecords: found.length };
  }),
} satisfies Handlers;

/** What is off or missing asks for nothing. */
function filters({ optionalText, optionalFlag, texts }: MemberRequest): Condition[] {
  const keyword = optionalText('keyword');
  const hasDeposit = optionalFlag('hasSecurityDeposit');
  const methods = texts('deliveryMethodIds').map((id): Condition => ({
    sql: 'exists (select 1 from json_each(deliveryMethodIds) where value = ?)',
    values: [id],
  }));
  return [
    ...(keyword ? [matching(keyword)] : []),
    ...(hasDeposit === null ? [] : [{ sql: hasDeposit ? 'securityDeposit > 0' : 'securityDeposit = 0' }]),
    ...(optionalFlag('borrowerWillPickupFlag') ? [{ sql: 'borrowerPickup = 1' }] : []),
    ...(optionalFlag('freeDelivery') ? [{ sql: 'freeDelivery = 1' }] : []),
    ...methods,
  ];
}

function ownItem({ say, picture }: MemberRequest, product: Product) {
  const { id, name, arabicName, categoryIds } = product;
  const status = statusId(product.frozenForever && product.status !== 'draft' ? 'freezed' : product.status);
  const word = productStatuses.find((each) => each.id === status);
  const title = say(name || arabicName, arabicName || name);
  return {
    id,
    productId: id,
    title,
    name: title,
    categories: categoryIds.map((categoryId) => {
      const category = findCategory(categoryId);
      return {
        id: categoryId,
        name: category ? say(category.name, category.arabicName) : null,
        analyticsName: category?.name ?? null,
      };
    }),
    statusId: status,
    statusName: word ? say(word.title, word.arabicTitle) : null,
    pricePerDay: product.pricePerDay,
    securityDeposit: product.securityDeposit,
    image: picture(product.photos[0]),
    rating: product.rating,
    freeDelivery: product.freeDelivery,
    featured: product.featured,
    canDelete: true,
  } satisfies Part<MyProductItem>;
}
