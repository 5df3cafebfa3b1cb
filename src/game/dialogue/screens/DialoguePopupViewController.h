#pragma once

#include "game/dialogue/screens/DialogueLine.h"
#include "game/dialogue/screens/DialoguePopupView.h"
#include "game/icons/AddressableHandler.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace velmora {
class SoundClip;
}

namespace critters {

class AudioViewController;

// Shows one line of dialogue, optionally with a voice, until the player continues. A conversation is a series of these
// popups.
class DialoguePopupViewController final : public AnimatedPopupViewController<DialoguePopupView> {
public:
	NAMED(DialoguePopupViewController);
	// Starts loading the voice. soundAddress may be empty.
	DialoguePopupViewController(DialogueLine line, std::string soundAddress, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void PlayVoice();

	AudioViewController& audioViewController;
	const DialogueLine line;
	std::shared_ptr<AddressableHandler<SoundClip>> audioClipAssetHandle;
};

} // namespace critters
