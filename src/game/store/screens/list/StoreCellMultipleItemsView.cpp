/*
 * Fills a bundle cell when the base class asks for its rewards. Texts and picture scale depend on
 * the section of the product, while the reward cards are matched to the rewards by index.
 */
#include "game/store/screens/list/StoreCellMultipleItemsView.h"

namespace critters {

void StoreCellMultipleItemsView::List(Members& m) {
	StoreCellItemView::List(m);
	m("title", title)("description", description)("shopCellReward", shopCellReward);
}

void StoreCellMultipleItemsView::LayoutRewards() {
	LayoutTexts(presentationArgs().product->productData());
	const auto& rewards = presentationArgs().rewards;
	for (std::size_t index = 0; index < shopCellReward.size(); ++index) {
		// With four cards and two rewards, cards 2 and 3 are switched off. With six rewards, the
		// last two are not shown.
		shopCellReward[index]->object().SetActive(index < rewards.size());
		if (index < rewards.size()) shopCellReward[index]->LayoutCell(rewards[index], true);
	}
}

void StoreCellMultipleItemsView::LayoutTexts(const StoreProductData& data) {
	const bool isSpecial = data.section == StoreSection::SpecialBundle;
	// The layout is designed for the large cells of special bundles.
	constexpr float SmallCellScale = 0.42f;
	attachmentRoot->object().transform().SetScale(isSpecial ? 1 : SmallCellScale);
	if (!isSpecial) {
		Localizer::ApplyLocalization(title, Localizer::Localize("bundle_key").ToFirstUpper());
		return description->SetText("");
	}
	// A blank custom text leaves the label with the text it already has.
	if (!IsBlank(data.customName)) Localizer::ApplyLocalization(title, data.customName);
	if (!IsBlank(data.customDescription)) Localizer::ApplyLocalization(description, data.customDescription);
}

} // namespace critters
