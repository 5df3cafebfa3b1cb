#include "game/shell/PreloaderView.h"

#include "engine/device/Device.h"
#include "engine/motion/Motions.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"

namespace {

constexpr double ProgressTime = 0.2; // seconds
constexpr double FadeTime = 0.5;

Tween FadeTo(Ref<Group> group, float alpha) {
	return TweenValue<float>(
		group, [group] { return group->alpha(); }, [group](float value) { group->SetAlpha(value); }, alpha, FadeTime);
}

} // namespace

void PreloaderView::List(Members& m) {
	m("viewCG", viewCG)("sliderCG", sliderCG)("progressSlider", progressSlider)("critterSprite", critterSprite)(
		"bgCritterSprite", bgCritterSprite)("messageText", messageText)("appVersionText", appVersionText)(
		"playerIdText", playerIdText);
}

void PreloaderView::OnCreated() {
	appVersionText->SetText("v" + Device::Current().appVersion);
	SetPlayerId(LocalPersistenceDevice::cachedPlayerId());
	ShowPartyLeader();
}

// Without one, the critters of the template stay.
void PreloaderView::ShowPartyLeader() {
	const std::string address = LocalPersistencePlayer::partyLeaderSprite();
	if (address.empty()) return;
	partyLeader = Make<SpriteAddressableHandler>(AssetKey(address));
	disposables.Add(partyLeader->binder().Bind(this, [this](const Sprite& sprite) {
		critterSprite->SetSprite(sprite);
		bgCritterSprite->SetSprite(sprite);
	}));
}

void PreloaderView::OnDestroyed() {
	disposables.Dispose();
	if (partyLeader) partyLeader->Dispose();
}

void PreloaderView::SetInitializationProgress(float progress) {
	const Ref<Slider> slider = progressSlider;
	progressTween.Kill();
	progressTween = TweenValue<float>(
		slider, [slider] { return slider->value(); }, [slider](float value) { slider->SetValue(value); }, progress,
		ProgressTime);
	if (progress < 1) return;
	sliderFadeTween.Kill();
	sliderFadeTween = FadeTo(sliderCG, 0);
}

void PreloaderView::ShowMessage(const std::string& message) {
	messageText->SetText(message);
	sliderCG->object().SetActive(false);
}

void PreloaderView::FadeView(bool visible) {
	viewFadeTween.Kill();
	viewFadeTween = FadeTo(viewCG, visible ? 1 : 0);
	viewCG->SetBlocksTouches(visible);
}
