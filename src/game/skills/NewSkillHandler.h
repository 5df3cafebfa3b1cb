#pragma once

#include "game/critters/ICharacterInstance.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/SkillDescriptionHelper.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/sound/SoundClip.h"

namespace velmora {
class Template;
}

namespace critters {

struct CharacterSkillRepository;

// A skill of a live critter. It combines the saved skill with its data, loads icon, sounds and effects, provides the
// values for the skill's rank, and holds its cooldown.
class NewSkillHandler final : public Owned, public IDisposable {
public:
	// Throws ArgumentException if the skill does not exist.
	NewSkillHandler(
		std::shared_ptr<ICharacterSkillInstance> skillInstance, const CharacterSkillRepository& skillRepository);

	const CharacterSkillInformation& information() const { return *information_; }
	const std::shared_ptr<const CharacterSkillInformation>& sharedInformation() const { return information_; }
	const std::string& skillId() const { return information_->id; }
	const std::string& skillUId() const { return skillInstance->uniqueId(); }
	Rarity rarity() const { return information_->rarity; }
	SkillInstanceState state() const { return skillInstance->state(); }
	std::uint8_t skillRank() const { return skillInstance->skillRank(); }
	std::uint8_t levelToUnlock() const { return skillInstance->unlockedLevel(); }
	bool isPurchased() const { return state() == SkillInstanceState::Available; }
	bool availableForPurchase() const { return state() == SkillInstanceState::AvailableForPurchase; }

	// The values for the skill's rank.
	float cooldown() const;
	float baseValue() const;
	float baseAOEValue() const;
	float skillAccuracy() const;
	float skillProcChance() const;
	float temporaryStatValue() const;
	float aditionalTemporaryStatValue() const;
	float range() const { return information_->range; }

	// The numbers in the skill's description at its rank. See SkillDescriptionHelper.
	static float GetSkillAttributeValue(CharacterStat stat, const ICharacterStatsProvider* critter);
	std::string GetSkillValue(
		SkillDescriptionGetFrom getFrom, const ICharacterStatsProvider* caster, bool isAdditionalTempStat) const;
	std::string GetSkillDescription(SkillDescriptionGetFrom getFrom, bool isAdditionalTempStat) const;

	// In seconds. The fighter counts the timer down.
	float cooldownTimer = 0;
	float totalCooldown = 0;
	// Does nothing if the skill is not purchased.
	void SetOnCooldown(float multiplier, float speedMultiplier, float minimumCooldown);
	void ResetCooldown() { cooldownTimer = 0; }

	// These are null until the asset is loaded, or if the skill has none.
	std::shared_ptr<IAsyncSpriteProvider> iconProvider() const { return icon; }
	std::shared_ptr<const SoundClip> hitSound() const { return AssetOf(hitSoundHandle); }
	std::shared_ptr<const SoundClip> anticipationSound() const { return AssetOf(anticipationSoundHandle); }
	std::shared_ptr<const Template> castVFX() const { return AssetOf(castHandle); }
	std::shared_ptr<const Template> projectile() const { return AssetOf(projectileHandle); }
	std::shared_ptr<const Template> areaOfEffect() const { return AssetOf(areaHandle); }
	std::shared_ptr<const Template> hitVFX() const { return AssetOf(hitHandle); }
	std::shared_ptr<const Template> hitEnemyVFX() const { return AssetOf(hitEnemyHandle); }
	std::shared_ptr<const Template> precast() const { return AssetOf(precastHandle); }
	// Throws FileNotFoundException if the icon cannot be loaded.
	Task<> WaitUntilIconIsLoaded(CancellationToken token);

	// Raised when the skill was purchased or ranked up.
	IEventBinder<>& skillChanged() { return changed; }
	void TriggerSkillChanged() { changed.Trigger(); }

	void Dispose() override;

private:
	template<class T>
	using Handle = std::shared_ptr<AssetHandle<T>>;

	template<class T>
	static std::shared_ptr<const T> AssetOf(const Handle<T>& handle) {
		return handle ? handle->asset() : nullptr;
	}
	template<class T>
	void Load(Handle<T>& handle, const AssetKey& address);
	void LoadResources(const CharacterSkillRepository& skillRepository);

	Disposables disposables;
	std::shared_ptr<ICharacterSkillInstance> skillInstance;
	std::shared_ptr<const CharacterSkillInformation> information_;
	std::shared_ptr<SpriteAddressableHandler> icon;
	Handle<SoundClip> hitSoundHandle;
	Handle<SoundClip> anticipationSoundHandle;
	Handle<Template> castHandle;
	Handle<Template> projectileHandle;
	Handle<Template> areaHandle;
	Handle<Template> hitHandle;
	Handle<Template> hitEnemyHandle;
	Handle<Template> precastHandle;
	BindableEvent<> changed;
};

} // namespace critters
