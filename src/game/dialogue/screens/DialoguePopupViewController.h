#pragma once

#include "game/dialogue/screens/DialogueLine.h"
#include "game/dialogue/screens/DialoguePopupView.h"
#include "game/icons/AddressableHandler.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class AudioViewController;
class SoundClip;

// Shows one line of a guide or a critter, with its voice if it has one, until the player goes on. A conversation is a
// series of these popups.
class DialoguePopupViewController final : public AnimatedPopupViewController<DialoguePopupView> {
public:
	// The voice begins to load at once. An empty address means none.
	DialoguePopupViewController(DialogueLine line, std::string soundAddress, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void PlayVoice();

	AudioViewController& audioViewController;
	const DialogueLine line;
	std::shared_ptr<AddressableHandler<SoundClip>> audioClipAssetHandle;
};
