#pragma once

#include "base/time/TimeSpan.h"
#include "game/critters/CharacterBattleStats.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/CharacterUpgradeHints.h"
#include "game/critters/ICharacterInstance.h"
#include "game/critters/NewPowerCalculator.h"
#include "game/icons/IAsyncSpriteProvider.h"

enum class CharacterAge : std::uint8_t;
class CharacterInstance;
class CritterServices;
class EquipmentHandler;
class NewSkillHandler;
struct CharacterInformation;

// A critter as the running game uses it: one for each critter of the roster, each enemy and each wild one. It joins the
// saved record with its species and keeps what follows from them: skills, equipment, stats, power and picture. The
// record is changed by the services, who then call TriggerCharacterInstanceChanged.
class NewCharacterHandler final : public Owned,
								  public IDisposable,
								  public CharacterBattleStats,
								  public IAsyncSpriteProvider {
public:
	using Skills = std::vector<std::shared_ptr<NewSkillHandler>>;
	using Equipment = OrderedMap<EquipmentType, std::shared_ptr<EquipmentHandler>>;

	// In full health. Without a species it is the one that the record names; if there is none, this throws
	// ArgumentException.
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
	// Against sacrifice and sale. The first friend always is.
	bool locked() const { return instance_->isLocked() || instance_->starterCharacter(); }
	const std::string& name() const;

	// Set by whoever makes an enemy.
	bool isBoss = false;
	bool isCapturable = false;
	std::string customName;

	// What screens follow. All but the equipment tell only of real changes.
	IEventBinder<float>& powerScore() const { return powerScore_; }
	IEventBinder<std::int64_t>& currentXp() const { return currentXp_; }
	IEventBinder<std::int64_t>& maxXp() const { return maxXp_; }
	IEventBinder<std::uint8_t>& currentLevel() const { return currentLevel_; }
	IEventBinder<std::uint8_t>& currentRank() const { return currentRank_; }
	IBindableEvent<bool>& lockedState() const { return lockedState_; }
	IEventBinder<>& onStatsChanged() const { return statsChanged; }
	// The piece that was put on last; null when pieces were only taken off.
	IEventBinder<std::shared_ptr<ICharacterEquipmentInstance>>& onEquipmentChanged() const { return equipmentChanged; }
	CharacterUpgradeHints& upgradeHints() { return hints; }

	// By slot, the empty ones null.
	const Skills& skills() const { return skills_; }
	const Equipment& equipment() const { return equipment_; }
	std::shared_ptr<IAsyncSpriteProvider> SkillIconProvider(std::size_t index) const;
	std::int32_t IndexOfSkill(const NewSkillHandler* skill) const; // -1: not its own
	Skills AllUpgradeableSkills() const;
	// Adds the bought ones to a list.
	void AggregatePurchasedSkills(Skills& list) const;
	void AggregatePurchasedPassiveSkills(Skills& list) const;
	// From this level on an enemy uses the skill in that slot.
	static std::int32_t EnemyLevelToUnlockSkill(std::int32_t slot);

	// Its picture changes with its age.
	Sprite fallback() const override { return {}; }
	IEventBinder<Sprite>& binder() const override { return characterSprite; }
	// Waits for the icons of its skills too.
	Task<> UntilIsLoaded(CancellationToken token) override;
	AssetKey SpriteByAge(CharacterAge age) const;
	// How large it is drawn.
	float Size(bool isAlly, bool isCapturable) const;

	// The time until it may breed again.
	TimeSpan BreedingTimer() const;
	std::shared_ptr<CharacterInstance> CloneInstance() const;

	void RecalculateStats();
	void UpdateCharacterData();
	void LoadCharacterSprite();
	void ReloadSkills();
	void TriggerStatsChanged() { statsChanged.Trigger(); }
	// Brings everything in line with the record.
	void TriggerCharacterInstanceChanged();

	void Dispose() override;

private:
	void LoadSkills();
	void LoadEquipment(const std::shared_ptr<ICharacterEquipmentInstance>& item, EquipmentType slot);
	// Gives the piece that was put on last.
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
	OrderedMap<EquipmentType, std::string> loadedEquipment; // the unique ids, empty without a piece
	CharacterUpgradeHints hints;
};
