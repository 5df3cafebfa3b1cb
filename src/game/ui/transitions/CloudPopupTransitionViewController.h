#pragma once

#include "game/ui/popups/PopupViewController.h"
#include "game/ui/transitions/CloudPopupTransitionView.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

// Base of popups that open and close behind a transition of clouds. TView derives from CloudPopupTransitionView.
template<class TView>
class CloudPopupTransitionViewController : public PopupViewController<TView> {
protected:
	using PopupViewController<TView>::PopupViewController;

	Task<> OnOpen(CancellationToken cancellation) override { return PassClouds(true, std::move(cancellation)); }
	Task<> OnClose(CancellationToken cancellation) override { return PassClouds(false, std::move(cancellation)); }

private:
	static constexpr double CoveredTime = 0.5; // seconds

	Task<> PassClouds(bool showContent, CancellationToken cancellation) {
		// Closing during the opening replaces that transition, whose callbacks then never come.
		const CancellationToken token = passage.Replace({cancellation, this->disposeToken()});
		co_await WaitUntil([this] { return this->loaded(); }, token);
		const Completion<> covered;
		this->view->ShowCloud([covered] { covered.TrySet(); });
		co_await covered.Wait(token);
		co_await Delay(CoveredTime, token);
		const Completion<> uncovered;
		this->view->HideCloud(showContent, [uncovered] { uncovered.TrySet(); });
		co_await uncovered.Wait(token);
	}

	CancellationSource passage;
};

} // namespace critters
