#pragma once

#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/Tween.h"

namespace velmora {
class ParticleSystem;
class Slider;
} // namespace velmora

namespace critters {

class NewSkillHandler;
struct SkillPerformedEventArgs;

// One party slot on the battle screen: locked, empty, or with a critter's card, health and experience. It shows the
// critter's state in battle, and animates the replacement of a critter.
class PartyCharacterCard final : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Ref<UiButton> button;
	Ref<CharacterCardView> baseCard; // controlled by a CharacterCardViewController
	Ref<Image> positionalFrame;
	Ref<Image> positionalFrameOutline;

	// The slot is locked until this is called.
	void SetAsPurchased();
	// With handleEmptyLayout false, the empty slot is shown by Shuffle instead.
	void SetCharacter(Critter critter, bool handleEmptyLayout = true);
	const Critter& character() const { return character_; }
	// Animates the change from the present critter to a new one. Call it before baseCard gets the new critter.
	void Shuffle(const Critter& critter);

	void Select() { selectionBase->SetActive(true); }
	void DeSelect() { selectionBase->SetActive(false); }
	void SetLayout(CardLayout layout);
	void SetNotificationPip(bool shown) { notificationPip->SetActive(shown); }
	void SetEvolutionLayout(bool shown) { evolutionLayout->SetActive(shown); }
	void SetSellLayout(bool shown) { sellLayout->SetActive(shown); }
	void SetPositionalFrame(bool shown) { positionalFrameOutline->object().SetActive(shown); }
	void SetPositionalFrameOutline(const Color& color) { positionalFrameOutline->SetTint(color); }

	void UpdateMaxHp(float maximum);
	void UpdateHp(float current);
	void UpdateMaxXp(std::int64_t maximum);
	void UpdateXp(std::int64_t current);
	void ShowLevelUpParticle();
	// Replaces the previous tip. A multicast gets two.
	void PresentSkillUsedTip(const NewSkillHandler& skill, const SkillPerformedEventArgs& args);

	// The target of reward animations for this critter.
	Vector3 cardUIPosition() const { return cardCenter->transform().worldPosition(); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { shuffle.Kill(); }

private:
	bool isAtMaxLevel() const;
	void SetKnockedOut(bool knockedOut);
	void PrepareShuffle();

	Ref<CharacterCardView> removedCard;
	Ref<Object> cardCenter;
	Ref<Object> cardBase;
	Ref<Object> emptyBase;
	Ref<Object> disabledBase;
	Ref<Object> selectionBase;
	Ref<Object> notificationPip;
	Ref<Object> evolutionLayout;
	Ref<Object> sellLayout;
	Ref<Slider> healthSlider;
	Ref<Slider> xpSlider;
	Color xpBarColor;
	Color xpBarColorMax;
	Ref<Object> koOverlay;
	Look koMaterial = Look::Greyscale;
	Ref<ParticleSystem> levelUpParticle;
	Ref<ParticleSystem> xpParticle;
	TemplateRef skillUsedTipPrefab;
	Ref<Object> skillUsedTipHolder;

	Critter character_;
	bool purchased = false;
	bool xpParticleSkip = true;
	Vector2 restingPlace; // of both cards, before the animation
	Tween shuffle;
};

} // namespace critters
