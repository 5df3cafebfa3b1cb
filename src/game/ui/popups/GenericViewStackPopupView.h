#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// A full-screen popup with a background picture, a back button and a stack of pages. Its owner adds the pages and
// handles the back button.
class GenericViewStackPopupView : public BaseAnimatedPopupView {
public:
	Ref<AsyncImage> bgImage;
	Ref<Image> fallbackBgImage; // shown until bgImage is loaded
	Ref<UiButton> backButton;
	Ref<Object> viewStackParent;
	Ref<Group> contentGroup;

	IEventBinder<>& onBackButtonPressed() { return backButton->clicked(); }

	void Setup(std::shared_ptr<IAsyncSpriteProvider> background) { bgImage->SetProvider(std::move(background)); }
	void HideElements();
	void ShowBGImage() { bgImage->object().SetActive(true); }
	void ShowBackButton() { backButton->SetActive(true); }
	void HideBackButton() { backButton->SetActive(false); }

	// A new fade cancels the one that is still running.
	Task<> ShowContent(CancellationToken cancellation) { return FadeContent(1, std::move(cancellation)); }
	Task<> HideContent(CancellationToken cancellation) { return FadeContent(0, std::move(cancellation)); }
	void EnableContentInteraction() { contentGroup->SetBlocksTouches(true); }
	void DisableContentInteraction() { contentGroup->SetBlocksTouches(false); }

	void List(Members& m) override;
	void OnCreated() override;

protected:
	Sequence PresentationSequence() override { return SlidingOpenSequence(); }
	Sequence DismissSequence() override { return SlidingCloseSequence(); }

private:
	Task<> FadeContent(float alpha, CancellationToken cancellation);

	Tween contentFade;
};

} // namespace critters
