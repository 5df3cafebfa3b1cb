#include "game/store/screens/offers/BaseOfferView.h"

#include "game/store/screens/Countdown.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

std::string OfferTimerText(TimeSpan left) {
	if (left.totalDays() <= 1) return EndsInText(left);
	return Localizer::Localize("ends_in").text() + "   " + CountdownText(left);
}

void BaseOfferView::List(Members& m) {
	m("titleText", titleText)("remainingLabel", remainingLabel)("backgroundImage", backgroundImage);
	m("offerTag", offerTag)("offerTagText", offerTagText)("cardImage", cardImage)("buyButton", buyButton);
	m("purchasedLayout", purchasedLayout)("timerContainer", timerContainer)("timerText", timerText);
}

void BaseOfferView::Setup(const OfferPresentation& offer, DateTime now) {
	expirationDate = offer.expirationDate;
	timerContainer->SetActive(expirationDate.has_value());
	UpdateTimer(now);

	titleText->SetText(offer.title);
	if (offer.offerColor != Color::Clear) cardImage->SetTint(offer.offerColor);
	offerTag->object().SetActive(!IsBlank(offer.offerTagText));
	offerTagText->SetText(offer.offerTagText);
	if (offer.offerTagColor != Color::Clear) offerTag->SetTint(offer.offerTagColor);
	UpdateRemainingPurchases(offer.remainingText);
	backgroundImage->object().SetActive(offer.background != nullptr);
	backgroundImage->SetProvider(offer.background);
}

void BaseOfferView::UpdateTimer(DateTime now) {
	if (!purchased && expirationDate) timerText->SetText(OfferTimerText(*expirationDate - now));
}

void BaseOfferView::ShowPurchasedLayout(bool show) {
	purchased = show;
	purchasedLayout->SetActive(show);
	if (!show) return;
	timerContainer->SetActive(false);
	offerTag->object().SetActive(false);
}

void BaseOfferView::UpdateRemainingPurchases(const std::string& remainingText) {
	remainingLabel->object().SetActive(!IsBlank(remainingText));
	remainingLabel->SetText(remainingText);
}

} // namespace critters
