#pragma once

#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/rules/AppDateTime.h"
#include "game/store/IStoreReader.h"
#include "game/store/screens/offers/BaseOfferPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

// Shows an offer outside the store. After a purchase, the success popup replaces it.
template<class TOfferController, class TView>
class OfferPopupViewController final : public AnimatedPopupViewController<TView> {
public:
	NAMED(OfferPopupViewController);
	OfferPopupViewController(std::shared_ptr<TOfferController> offer, ViewControllerContext& context)
		: AnimatedPopupViewController<TView>(context), offerViewController(this->Own(std::move(offer))) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		this->disposables.Add(this->resolver.template Reference<IGameplayWriter>().HoldCaptureTime());
		this->disposables.Add(this->view->onTick().Bind(this, &OfferPopupViewController::UpdateCountdown));
		this->disposables.Add(storeCache.onPurchase().Bind(this, &OfferPopupViewController::OnPurchase));
		this->disposables.Add(this->view->onClose().Bind(this, [this] { this->Close(); }));
		co_await offerViewController->LoadWithView(this->view->offerView, cancellation, false);
	}

	void UpdateCountdown() { offerViewController->UpdateDate(AppDateTime::UtcNow()); }

	void OnPurchase(const IStoreReader::Product& product) {
		if (product != offerViewController->product()) return;
		this->Close();
		this->popupFactory.CreatePurchaseSuccess(product);
	}

	IStoreReader& storeCache = this->Inject();
	const std::shared_ptr<TOfferController> offerViewController;
};

} // namespace critters
