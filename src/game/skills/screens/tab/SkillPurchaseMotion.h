#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class CharacterService;
class CharacterSkillButtonGridViewController;
class CharacterSkillsView;
class NewCharacterHandler;
class NewSkillHandler;
struct CharacterSkillRepository;

// Performs the purchase of a skill in the skills tab with an animation: a roulette spins, the slot's button is covered,
// and the cover breaks. Off as shipped.
//
// The price is paid immediately, but the cache shows the skill only from the reveal on. This update runs exactly once,
// however the animation ends; otherwise the player could pay twice.
class SkillPurchaseMotion final : public Owned, public IDisposable {
public:
	SkillPurchaseMotion(Ref<CharacterSkillsView> view, std::shared_ptr<CharacterSkillButtonGridViewController> grid,
		CharacterService& characterService, CharacterSkillRepository& skillRepository)
		: view(view), grid(std::move(grid)), characterService(characterService), skillRepository(skillRepository) {}

	// Only one purchase can run at a time.
	void Play(const std::shared_ptr<NewCharacterHandler>& critter, std::uint8_t slot);
	bool isPlaying() const { return tooltipLocked; }
	IEventBinder<>& onSkillRevealed() { return skillRevealed; }
	// Raised with the slot.
	IEventBinder<std::uint8_t>& onEnded() { return ended; }

	void Dispose() override;

private:
	Task<> Run(std::shared_ptr<NewSkillHandler> skill, std::uint8_t slot, CancellationToken cancellation);
	Task<> Spin(std::shared_ptr<NewSkillHandler> skill, std::uint8_t slot, CancellationToken cancellation);
	Task<> CoverButton(std::uint8_t slot, std::uint8_t rank, CancellationToken cancellation);
	Task<> Reveal(std::uint8_t slot, CancellationToken cancellation);
	Task<> Watch(std::uint8_t slot, CancellationToken cancellation);
	void UpdateCache();
	void End(std::uint8_t slot);

	const Ref<CharacterSkillsView> view;
	const std::shared_ptr<CharacterSkillButtonGridViewController> grid;
	CharacterService& characterService;
	const CharacterSkillRepository& skillRepository;

	std::function<void()> pendingCacheUpdate;
	bool tooltipLocked = false;
	CancellationSource motion;
	BindableEvent<> skillRevealed;
	BindableEvent<std::uint8_t> ended{true};
};

} // namespace critters
