#pragma once

#include "game/critters/CharacterBattleStats.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/CharacterUpgradeHints.h"
#include "game/critters/ICharacterInstance.h"
#include "game/critters/NewPowerCalculator.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "velmora/base/time/TimeSpan.h"

namespace critters {

enum class CharacterAge : std::uint8_t;
class CharacterInstance;
class CritterServices;
class EquipmentHandler;
class NewSkillHandler;
struct CharacterInformation;

// A live critter, as the running game uses it: one for each critter of the roster, each enemy and each wild critter. It
// combines the saved record with the species data, and provides the skills, equipment, stats, power and picture that
// follow from them. Services change the record and then call TriggerCharacterInstanceChanged.
class NewCharacterHandler final : public Owned,
								  public IDisposable,
								  public CharacterBattleStats,
								  public IAsyncSpriteProvider {
public:
	using Skills = std::vector<std::shared_ptr<NewSkillHandler>>;
	using Equipment = OrderedMap<EquipmentType, std::shared_ptr<EquipmentHandler>>;

	// Creates the critter with full health. If no species is given, the one named by the record is used; throws
	// ArgumentException if that is unknown.
	NewCharacterHandler(std::shared_ptr<ICharacterInstance> instance, const CritterServices& services,
		std::shared_ptr<const CharacterInformation> information = nullptr);
	~NewCharacterHandler() override;

	const std::shared_ptr<ICharacterInstance>& instance() const { return instance_; }
	const CharacterInformation& information() const { return *information_; }

	const std::string& id() const; // of the species
	const std::string& uniqueId() const { return instance_->uniqueId(); }
	std::int64_t xp() const { return instance_->xp(); }
	std::uint8_t level() const { return instance_->level(); }
	std::uint8_t rank() const { return instance_->rank(); }
	std::uint8_t maxLevel() const;
	Rarity rarity() const;
	CharacterRole role() const;
	Traits traits() const override;
	CharacterAge age() const;
	Gender gender() const { return instance_->gender(); }
	bool isNew() const { return instance_->isNew(); }
	// Protected from sacrifice and sale. The starter critter always is.
	bool locked() const { return instance_->isLocked() || instance_->starterCharacter(); }
	const std::string& name() const;

	// Set by the creator of an enemy.
	bool isBoss = false;
	bool isCapturable = false;
	std::string customName;

	// Observable values for screens. All but onEquipmentChanged are raised only when the value really changes.
	IEventBinder<float>& powerScore() const { return powerScore_; }
	IEventBinder<std::int64_t>& currentXp() const { return currentXp_; }
	IEventBinder<std::int64_t>& maxXp() const { return maxXp_; }
	IEventBinder<std::uint8_t>& currentLevel() const { return currentLevel_; }
	IEventBinder<std::uint8_t>& currentRank() const { return currentRank_; }
	IBindableEvent<bool>& lockedState() const { return lockedState_; }
	IEventBinder<>& onStatsChanged() const { return statsChanged; }
	// Raised with the item that was equipped last, or null if items were only removed.
	IEventBinder<std::shared_ptr<ICharacterEquipmentInstance>>& onEquipmentChanged() const { return equipmentChanged; }
	CharacterUpgradeHints& upgradeHints() { return hints; }

	// Indexed by slot; empty slots are null.
	const Skills& skills() const { return skills_; }
	const Equipment& equipment() const { return equipment_; }
	std::shared_ptr<IAsyncSpriteProvider> SkillIconProvider(std::size_t index) const;
	std::int32_t IndexOfSkill(const NewSkillHandler* skill) const; // -1 if it is another critter's skill
	Skills AllUpgradeableSkills() const;
	// Append the purchased skills to a list.
	void AggregatePurchasedSkills(Skills& list) const;
	void AggregatePurchasedPassiveSkills(Skills& list) const;
	// The level from which an enemy uses the skill in this slot.
	static std::int32_t EnemyLevelToUnlockSkill(std::int32_t slot);

	// The picture depends on the critter's age.
	Sprite fallback() const override { return {}; }
	IEventBinder<Sprite>& binder() const override { return characterSprite; }
	// Also waits for the icons of its skills.
	Task<> UntilIsLoaded(CancellationToken token) override;
	AssetKey SpriteByAge(CharacterAge age) const;
	// The scale at which the critter is drawn.
	float Size(bool isAlly, bool isCapturable) const;

	// The remaining time until the critter can breed again.
	TimeSpan BreedingTimer() const;
	std::shared_ptr<CharacterInstance> CloneInstance() const;

	void RecalculateStats();
	void UpdateCharacterData();
	void LoadCharacterSprite();
	void ReloadSkills();
	void TriggerStatsChanged() { statsChanged.Trigger(); }
	// Call after the record was changed. Updates everything that depends on it and raises the events.
	void TriggerCharacterInstanceChanged();

	void Dispose() override;

private:
	void LoadSkills();
	void LoadEquipment(const std::shared_ptr<ICharacterEquipmentInstance>& item, EquipmentType slot);
	// Returns the item that was equipped last.
	std::shared_ptr<ICharacterEquipmentInstance> ReloadEquipment(bool& changed);

	const CritterServices& services;
	CancellationSource disposeSource;
	std::shared_ptr<ICharacterInstance> instance_;
	std::shared_ptr<const CharacterInformation> information_;
	NewPowerCalculator powerCalculator;
	mutable BindableEvent<float> powerScore_;
	mutable BindableEvent<std::int64_t> currentXp_;
	mutable BindableEvent<std::int64_t> maxXp_;
	mutable BindableEvent<std::uint8_t> currentLevel_;
	mutable BindableEvent<std::uint8_t> currentRank_;
	mutable BindableEvent<bool> lockedState_;
	mutable BindableEvent<Sprite> characterSprite;
	mutable BindableEvent<> statsChanged;
	mutable BindableEvent<std::shared_ptr<ICharacterEquipmentInstance>> equipmentChanged{true};
	bool disposed = false;
	CharacterAge spriteAge{};
	std::shared_ptr<AssetHandle<Sprite>> spriteHandle;
	Skills skills_;
	Equipment equipment_;
	OrderedMap<EquipmentType, std::string> loadedEquipment; // unique ids; empty for an empty slot
	CharacterUpgradeHints hints;
};

} // namespace critters
