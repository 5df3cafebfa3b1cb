#pragma once

#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// The texts and colours of an offer. An empty text hides its element; Color::Clear keeps the template's colour.
struct OfferPresentation {
	std::string title;
	std::string offerTagText;
	std::string remainingText;
	Color offerColor = Color::Clear;
	Color offerTagColor = Color::Clear;
	std::optional<DateTime> expirationDate;
	std::shared_ptr<IAsyncSpriteProvider> background;
};

// The part that all layouts of an offer share: title, tag, remaining purchases, countdown and price.
class BaseOfferView final : public Component {
public:
	Ref<UiButton> buyButton;

	void Setup(const OfferPresentation& offer, DateTime now);
	void UpdateTimer(DateTime now);
	// Also stops the countdown.
	void ShowPurchasedLayout(bool show);
	void UpdateRemainingPurchases(const std::string& remainingText);

	void List(Members& m) override;

private:
	Ref<Label> titleText;
	Ref<Label> remainingLabel;
	Ref<AsyncImage> backgroundImage;
	Ref<Image> offerTag;
	Ref<Label> offerTagText;
	Ref<Image> cardImage;
	Ref<Object> purchasedLayout;
	Ref<Object> timerContainer;
	Ref<Label> timerText;

	std::optional<DateTime> expirationDate;
	bool purchased = false;
};

// The base of the views for all layouts of an offer.
class OfferView : public Component {
public:
	static constexpr std::size_t CardsPerRow = 3;

	Ref<BaseOfferView> baseOfferView;
	Ref<ScrollView> scrollRect;
	Ref<Object> contentGridParent;

	void List(Members& m) override {
		m("baseOfferView", baseOfferView)("scrollRect", scrollRect)("contentGridParent", contentGridParent);
	}
};

// Shows days and hours when more than a day is left, otherwise hours, minutes and seconds.
std::string OfferTimerText(TimeSpan left);

} // namespace critters
