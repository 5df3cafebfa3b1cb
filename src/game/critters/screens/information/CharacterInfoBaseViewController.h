#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/widgets/Visibility.h"

namespace critters {

// Base of the controllers in the tabs for the selected critter. TView derives from CharacterInfoBaseView.
template<class TView>
class CharacterInfoBaseViewController : public ViewController<TView> {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	IEventBinder<Critter>& selectedCharacterBinder() const {
		return characterSelectionHandler->selectedCharacterBinder();
	}
	// Null while no critter is selected.
	Critter selectedCharacter() const { return selectedCharacterBinder().value(); }

	void Enable() override { SetVisible(true); }
	void Disable() override { SetVisible(false); }
	bool enabled() const override { return visible; }

protected:
	CharacterInfoBaseViewController(std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler,
		ViewControllerContext& context, Ref<TView> view = nullptr)
		: ViewController<TView>(context, view), characterSelectionHandler(std::move(characterSelectionHandler)) {}

	// Called once, before the first critter is shown.
	virtual void SetupView() {}
	// critter is never null.
	virtual void OnCharacterSelected(const Critter& critter) = 0;

	Task<> OnLoadComplete(CancellationToken) override {
		SetVisibility(*this->view->canvasGroup, visible);
		SetupView();
		this->disposables.Add(selectedCharacterBinder().BindAndInvoke(this, [this](const Critter& critter) {
			if (critter && this->view) OnCharacterSelected(critter);
		}));
		co_return;
	}

	const std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler;

private:
	void SetVisible(bool isVisible) {
		visible = isVisible;
		if (this->view) SetVisibility(*this->view->canvasGroup, visible);
	}

	bool visible = true;
};

} // namespace critters
