#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Group.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"
#include "engine/ui/Slider.h"

class AsyncImage;
class IAsyncSpriteProvider;
class SpriteAddressableHandler;

// What the player sees while the game starts: the leader of the party, and how far the start has come.
class PreloaderView : public Component {
public:
	Ref<Group> viewCG;
	Ref<Group> sliderCG;
	Ref<Slider> progressSlider;
	Ref<AsyncImage> critterSprite;
	Ref<AsyncImage> bgCritterSprite; // its large shadow behind
	Ref<Label> messageText;
	Ref<Label> appVersionText;
	Ref<Label> playerIdText;

	// From 0 to 1. When the bar is full it fades out.
	void SetInitializationProgress(float progress);
	// In place of the bar.
	void ShowMessage(const std::string& message);
	void SetCritterSpriteProvider(const std::shared_ptr<IAsyncSpriteProvider>& provider);
	void SetPlayerId(const std::string& playerId) { playerIdText->SetText(playerId); }
	// While shown it keeps touches from what lies beneath.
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
