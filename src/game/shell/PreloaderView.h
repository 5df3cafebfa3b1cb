#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class SpriteAddressableHandler;

// The loading screen at startup: the party leader and a progress bar.
class PreloaderView : public Component {
public:
	Ref<Group> viewCG;
	Ref<Group> sliderCG;
	Ref<Slider> progressSlider;
	Ref<AsyncImage> critterSprite;
	Ref<AsyncImage> bgCritterSprite; // a large silhouette in the background
	Ref<Label> messageText;
	Ref<Label> appVersionText;
	Ref<Label> playerIdText;

	// progress is 0 to 1. The bar fades out when it is full.
	void SetInitializationProgress(float progress);
	// Shows a message in place of the progress bar.
	void ShowMessage(const std::string& message);
	void SetCritterSpriteProvider(const std::shared_ptr<IAsyncSpriteProvider>& provider);
	void SetPlayerId(const std::string& playerId) { playerIdText->SetText(playerId); }
	// Blocks touches while it is visible.
	void Show() { FadeView(true); }
	void Hide() { FadeView(false); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void FadeView(bool visible);
	void ShowPartyLeader();

	Tween progressTween;
	Tween sliderFadeTween;
	Tween viewFadeTween;
	std::shared_ptr<SpriteAddressableHandler> partyLeader;
};

} // namespace critters
