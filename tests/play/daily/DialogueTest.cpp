#include "game/icons/SpriteAddressableHandler.h"
#include "game/shell/audio/AudioViewController.h"
#include "play/QuietPlay.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/sound/SoundSource.h"

using Dialogue = QuietPlay;

TEST_F(Dialogue, ATapCompletesTheLineButNotTooEarlyAndGoingOnSilencesTheVoice) {
	Start();
	const SoundSource& speech = *player.Get<AudioViewController>().view->speechAudioSource;
	const std::string longName(200, 'o');
	const auto popup = popups().CreateDialoguePopup(std::make_shared<SpriteAddressableHandler>(AssetKey("fox")),
		"Willow", "reach_level_toast", {longName}, "ftue_intro_2", false, true, PopupShowBehavior::None);
	player.WaitFor("DialoguePopupView/Critter");
	player.TapAt({540, 1500});
	player.Back();
	player.Wait(0.9);
	EXPECT_FALSE(player.Sees("DialoguePopupView/Continue"));
	EXPECT_TRUE(speech.isPlaying());

	player.TapAt({540, 1500});
	EXPECT_TRUE(player.Sees("DialoguePopupView/Continue"));
	EXPECT_TRUE(player.SeesText(longName));
	player.Picture("DialogueCritter");
	player.Tap("DialoguePopupView/Continue");
	EXPECT_FALSE(speech.isPlaying());
	player.WaitUntil("the end", [&] { return popup->dismissed(); });
}
