/*
 * Answers the configuration that a client loads and its question about updates, both open to
 * anybody. The configuration is put together anew for each request from constant tables. Most
 * texts are cut down to the one language of the request with say, and image names go through
 * picture, while countries and tips are sent in both languages. The price chart is the one part
 * worked out by a function of the item lists.
 */
import type { ApiRequest } from '../api_request.ts';
import { anybody, Answer, type Handlers } from '../handling.ts';
import { cities, countryId } from '../market/cities.ts';
import { contentPages } from '../market/configuration/content.ts';
import { introBanners } from '../market/configuration/introduction.ts';
import {
  deliveryMethods,
  inquiryTypes,
  itemConditions,
  maritalStatuses,
  memberTypes,
  type Option,
  packageDimensions,
  paymentMethods,
  paymentTypes,
  payoutMethods,
  settings,
  socialTypes,
} from '../market/configuration/options.ts';
import { questionGroups } from '../market/configuration/questions.ts';
import {
  disputeReasons,
  type Reason,
  rejectionReasons,
  reportReasons,
} from '../market/configuration/reasons.ts';
import { orderStatuses, productStatuses, type Status } from '../market/configuration/statuses.ts';
import { tips } from '../market/configuration/tips.ts';
import { priceChart } from '../product_lists.ts';

export const configurationEndpoints = {
  getAllConfigurations: anybody((request) => {
    const { say, picture } = request;
    // A title or summary is a pair of texts, spread into say as its two arguments. Whatever else
    // an option holds passes through in rest, so a new plain field reaches the client without a
    // change here.
    const option = ({ title, summary, image, ...rest }: Option) => ({
      ...rest,
      title: say(...title),
      summary: say(...summary),
      image: picture(image),
    });
    // Reasons have neither summary nor image, so the title is the one field to translate.
    const reason = ({ title, ...rest }: Reason) => ({ ...rest, title: say(...title) });
    // Statuses keep their two languages in separate fields. The Arabic ones are taken out of rest
    // here, so the client gets one title and one summary.
    const status = ({ title, arabicTitle, summary, arabicSummary, ...rest }: Status) => ({
      ...rest,
      title: say(title, arabicTitle),
      summary: say(summary, arabicSummary),
      selected: false,
    });
    // Questions get their ids from their places, both counted from 0: the second question of the
    // first group is question-0-1. Reordering the groups or questions therefore changes the ids.
    // The group's place also becomes each question's type, while the group itself keeps its own.
    return {
      countries: [country()],
      languages: [
        { id: 'en', title: 'English', value: 'en', flagCode: 'US', textDirection: 'ltr' as const },
        { id: 'ar', title: 'العربية', value: 'ar', flagCode: 'SA', textDirection: 'rtl' as const },
      ],
      bannerlist: introBanners,
      socialType: socialTypes.map(option),
      maritalStatus: maritalStatuses.map(option),
      memberType: memberTypes.map(option),
      productConditions: itemConditions.map(option),
      packageDimension: packageDimensions.map(option),
      deliveryMethods: deliveryMethods.map((method) => deliveryMethod(request, method)),
      orderStatuses: orderStatuses.map(status),
      productStatus: productStatuses.map(status),
      settings,
      orderRejectionReason: rejectionReasons.map(reason),
      reportUserReason: reportReasons.map(reason),
      disputeReason: disputeReasons.map(reason),
      paymentTypes: paymentTypes.map(option),
      paymentMethods: paymentMethods.map(option),
      lenderPayoutDetails: payoutMethods.map(option),
      content: contentPages,
      faQs: questionGroups.map(({ type, questions }, group) => ({
        type,
        faQs: questions.map((question, order) => ({
          ...question,
          order,
          type: group,
          id: `question-${group}-${order}`,
        })),
      })),
      inquiryTypes: inquiryTypes.map(({ title, ...rest }) => ({ ...rest, title: say(...title) })),
      tips: tips.map(({ step, texts }) => ({
        stepsNumbers: String(step),
        content: texts.map(([content, arabicContent]) => ({ content, arabicContent })),
      })),
      productsFilterGraph: priceChart(request),
    };
  }),

  getUpdate: anybody(({ standIns, say }) => {
    // Read on every call, so a changed setting shows in the next answer.
    const { update } = standIns;
    // This one reply says 1 where all others say 200.
    const status = 1;
    // Without an update the reply has just the two flags, and no title, link or description.
    if (update === 'none') return new Answer({ softUpdate: false, forceUpdate: false }, { status });
    // Both flags compare the same value, so at most one of them is true: "soft" gives true and
    // false, "forced" gives false and true.
    return new Answer(
      {
        softUpdate: update === 'soft',
        forceUpdate: update === 'forced',
        title: say('New Update!', 'تحديث جديد!'),
        link: 'https://zumbal.example/update',
        description: say(
          'A new version of Zumbal is ready for you.\nThe update takes a minute.',
          'نسخة جديدة من زمبال جاهزة لك.\nيستغرق التحديث دقيقة.',
        ),
      },
      { status },
    );
  }),
} satisfies Handlers;

/**
 * Needs no request, because each name goes out in English and Arabic side by side. Districts have
 * no ids of their own here: they are numbered from 1 within their city, so the third one in riyadh
 * is riyadh-3. Inserting a district in the middle would shift the ids of those after it.
 */
function country() {
  return {
    id: countryId,
    name: 'Saudi Arabia',
    arabicName: 'المملكة العربية السعودية',
    code: 'SA',
    currenciesList: [{ id: 'sar', currency: 'SAR' }],
    cities: cities.map((city) => ({
      id: city.id,
      cityname: city.name,
      arabicCityName: city.arabicName,
      isAvailable: city.isAvailable,
      countryid: countryId,
      regions: city.districts.map(({ name, arabicName }, index) => ({
        id: `${city.id}-${index + 1}`,
        cityId: city.id,
        cityName: city.name,
        name,
        arabicName,
      })),
    })),
  };
}

/**
 * Delivery methods can't go through the plain option mapping, as they carry a second title for the
 * renter, sent as borrowerTitle. Both sides get the same image.
 */
function deliveryMethod(
  { say, picture }: ApiRequest,
  { title, renterTitle, summary, image, ...rest }: (typeof deliveryMethods)[number],
) {
  // The spread comes first, so the fields set below it win over fields of the same name. The type
  // stays in rest and is sent a second time as value.
  return {
    ...rest,
    value: rest.type,
    title: say(...title),
    borrowerTitle: say(...renterTitle),
    summary: say(...summary),
    image: picture(image),
    borrowerImage: picture(image),
    selected: false,
    isAvailable: true,
  };
}
