/*
 * Holds the widgets of the quests popup and small helpers that set their look. The controller
 * fills the cells and binds the buttons, so no quest rules are applied here.
 */
#pragma once

#include "game/quests/screens/QuestCellView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/CountdownText.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Lists the daily quests, with the reward for completing all of them, a countdown, and a button that collects all
// rewards.
class QuestsPopupView final : public BaseAnimatedPopupView {
public:
	Ref<QuestCellView> finalQuestCellView;
	Ref<Object> questCellParent;
	// Instantiated under questCellParent for each ongoing quest. The controller clears that parent
	// before a rebuild, while finalQuestCellView is kept and filled again.
	TemplateRef questCellViewTemplate;
	Ref<UiButton> closeButton;
	Ref<UiButton> collectAllButton;

	void SetRefreshTimeText(std::string_view refreshKey, TimeSpan left) {
		Localizer::ApplyLocalization(refreshTimeText, refreshKey, CountdownText(left));
	}

	// Changes the style together with the interactable state, so that the button cannot look
	// active while it ignores clicks.
	void SetCollectAllButtonInteractable(bool interactable) {
		collectAllButton->SetInteractable(interactable);
		collectAllButton->SetButtonStyle(interactable ? UIButtonStyle::Action : UIButtonStyle::Disabled);
	}

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("finalQuestCellView", finalQuestCellView)("questCellParent", questCellParent);
		m("refreshTimeText", refreshTimeText)("questCellViewTemplate", questCellViewTemplate);
		m("closeButton", closeButton)("collectAllButton", collectAllButton);
	}

private:
	Ref<Label> refreshTimeText;
};

} // namespace critters
