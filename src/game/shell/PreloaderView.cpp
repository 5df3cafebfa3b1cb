#include "game/shell/PreloaderView.h"

#include "game/icons/SpriteAddressableHandler.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/motion/ComponentMotions.h"

namespace critters {

namespace {

constexpr double ProgressTime = 0.2; // seconds
constexpr double FadeTime = 0.5;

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

// Without a saved party leader, the critters of the template are shown.
void PreloaderView::ShowPartyLeader() {
	const std::string address = LocalPersistencePlayer::partyLeaderSprite();
	if (address.empty()) return;
	partyLeader = Make<SpriteAddressableHandler>(AssetKey(address));
	SetCritterSpriteProvider(partyLeader);
}

void PreloaderView::SetCritterSpriteProvider(const std::shared_ptr<IAsyncSpriteProvider>& provider) {
	critterSprite->SetProvider(provider);
	bgCritterSprite->SetProvider(provider);
}

void PreloaderView::OnDestroyed() {
	if (partyLeader) partyLeader->Dispose();
}

void PreloaderView::SetInitializationProgress(float progress) {
	progressTween.Kill();
	progressTween = SlideTo(*progressSlider, progress, ProgressTime);
	if (progress < 1) return;
	sliderFadeTween.Kill();
	sliderFadeTween = FadeTo(*sliderCG, 0, FadeTime);
}

void PreloaderView::ShowMessage(const std::string& message) {
	messageText->SetText(message);
	sliderCG->object().SetActive(false);
}

void PreloaderView::FadeView(bool visible) {
	viewFadeTween.Kill();
	viewFadeTween = FadeTo(*viewCG, visible ? 1 : 0, FadeTime);
	viewCG->SetBlocksTouches(visible);
}

} // namespace critters
