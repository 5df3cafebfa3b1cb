#pragma once

#include "game/ui/transitions/CloudTransitionView.h"

namespace critters {

// The view of a popup that opens and closes behind a transition of clouds.
class CloudPopupTransitionView : public Component {
public:
	Ref<CloudTransitionView> clouds;
	Ref<Group> canvasGroup; // the popup's content

	void ShowCloud(std::function<void()> onComplete);
	void HideCloud(bool showContent, std::function<void()> onComplete);

	void List(Members& m) override;
	void OnCreated() override { canvasGroup->SetAlpha(0); }
};

} // namespace critters
