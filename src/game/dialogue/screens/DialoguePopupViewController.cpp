#include "game/dialogue/screens/DialoguePopupViewController.h"

#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/shell/audio/AudioViewController.h"
#include "velmora/engine/sound/SoundClip.h"

namespace critters {

namespace {

constexpr double VoiceDelay = 0.25; // seconds, until the panel is open

} // namespace

DialoguePopupViewController::DialoguePopupViewController(
	DialogueLine line, std::string soundAddress, ViewControllerContext& context)
	: AnimatedPopupViewController(context), audioViewController(Inject()), line(std::move(line)) {
	if (!soundAddress.empty())
		audioClipAssetHandle = Own(std::make_shared<AddressableHandler<SoundClip>>(AssetKey(soundAddress)));
}

Task<> DialoguePopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(resolver.Reference<IGameplayWriter>().HoldCaptureTime());
	disposables.Add(view->onContinuePressed().Bind(this, [this] {
		audioViewController.StopSpeech();
		Close();
	}));
	view->Present(line);
	if (audioClipAssetHandle) PlayVoice();
	co_return;
}

void DialoguePopupViewController::PlayVoice() {
	if (const auto clip = audioClipAssetHandle->loadedAsset())
		return audioViewController.PlaySpeechAfter(clip, TimeSpan::FromSeconds(VoiceDelay));

	disposables.Add(audioClipAssetHandle->loadedAssetBinder().Bind(this, [this](const AudioViewController::Clip& clip) {
		if (clip && !closed()) audioViewController.PlaySpeechAfter(clip, {});
	}));
}

} // namespace critters
