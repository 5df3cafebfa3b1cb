/*
 * Shows one speech over a fighter, from the typing of its text to the signal that it is over.
 * Setup resets what an earlier speech left behind; OnLateUpdate then follows the speaker and
 * counts down the linger time once the typing is complete.
 */
#include "game/battle/screens/ConversationBubble.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/ui/widgets/TypeWriterEffect.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

constexpr float LingerSeconds = 3;
constexpr float ScreenMargin = 24;
constexpr float TopMargin = 390; // there are the boss's health and the icons of his skills

} // namespace

void ConversationBubble::List(Members& m) { m("popupText", popupText)("typeWriterEffect", typeWriterEffect); }

void ConversationBubble::OnCreated() {
	// Bound once here and not in Setup, so that reusing the bubble adds no second handler.
	typeWriterEffect->onComplete().Bind(this, [this] { speechComplete = true; });
}

void ConversationBubble::Setup(std::string_view text, CharacterWalk& character, float newHeight) {
	targetCharacter = &character;
	height = newHeight;
	speechComplete = false;
	extraLifetime = LingerSeconds;
	typeWriterEffect->PlayWithText(text);
	// Follow reads the size of the body, so the layout of the new text is settled first.
	object().transform().rectangle()->SettleNow();
	Follow();
}

void ConversationBubble::OnLateUpdate() {
	if (!targetCharacter) {
		typeWriterEffect->Finish();
		return onSpeechComplete.Trigger();
	}
	Follow();
	if (!speechComplete) return;
	extraLifetime -= static_cast<float>(Clock().frameTime);
	if (extraLifetime <= 0) onSpeechComplete.Trigger();
}

// Moves the tip to the speaker, but keeps the body within the screen and below the boss's bar.
void ConversationBubble::Follow() {
	const Ref<Camera>& camera = GameplayStatic::mainCameraInstance;
	if (!camera) return;
	Rectangle& body = *popupText->object().parent()->transform().rectangle();
	Vector3 tip = camera->ToScreen(targetCharacter->centerPosition() + Vector3{0, height});
	tip.y = std::min(tip.y, Screen::height() - TopMargin - body.height() - body.anchoredPosition().y);
	object().transform().SetWorldPosition(tip);

	const float half = body.width() / 2;
	// Positive past the right edge, negative past the left. With a tip at 100 and a half width of
	// 200, it is 100 - 224 = -124, so the body moves 124 to the right and its left edge lands on
	// the margin of 24.
	const float overhang = std::max(tip.x + half + ScreenMargin - Screen::Width, 0.0f) -
		std::max(ScreenMargin + half - tip.x, 0.0f);
	// Limits the shift so that the tip stays under the body: a half width of 200 allows at most
	// 152.
	const float reach = std::max(half - 2 * ScreenMargin, 0.0f);
	body.SetAnchoredPosition({-std::clamp(overhang, -reach, reach), body.anchoredPosition().y});
}

} // namespace critters
