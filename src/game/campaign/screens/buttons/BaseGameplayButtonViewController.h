#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// Base of the buttons beside the battle. Derived classes decide when the button is visible, when it shows a
// notification, and what a press opens.
template<class TView>
class BaseGameplayButtonViewController : public ViewController<TView>, public IButtonUIPositionProvider {
public:
	Vector3 GetButtonUIPosition() const override { return this->view ? this->view->iconPosition() : Vector3(); }

protected:
	explicit BaseGameplayButtonViewController(ViewControllerContext& context) : ViewController<TView>(context) {}

	// Called when the view is loaded. Bind the state that the button depends on here.
	virtual void BindState() = 0;
	virtual void OnButtonPressed() = 0;

private:
	Task<> OnLoadComplete(CancellationToken) final {
		this->disposables.Add(
			this->view->button->clicked().Bind(this, &BaseGameplayButtonViewController::OnButtonPressed));
		BindState();
		co_return;
	}
};

} // namespace critters
