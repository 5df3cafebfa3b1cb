#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"

// A whole screen that slides up and holds a stack of pages, with a picture behind them and a back button. Its owner
// places the pages and decides what going back means.
class GenericViewStackPopupView : public BaseAnimatedPopupView {
public:
	Ref<AsyncImage> bgImage;
	Ref<Image> fallbackBgImage; // until the picture is loaded
	Ref<UiButton> backButton;
	Ref<Object> viewStackParent;
	Ref<Group> contentGroup;

	IEventBinder<>& onBackButtonPressed() { return backButton->clicked(); }

	void Setup(std::shared_ptr<IAsyncSpriteProvider> background) { bgImage->SetProvider(std::move(background)); }
	void HideElements();
	void ShowBGImage() { bgImage->object().SetActive(true); }
	void ShowBackButton() { backButton->SetActive(true); }
	void HideBackButton() { backButton->SetActive(false); }

	// A fade that a newer one replaces ends as cancelled.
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
