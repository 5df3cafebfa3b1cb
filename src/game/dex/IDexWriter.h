#pragma once

#include <cstdint>
#include <string>

class BadgeDexStorage;
class CharacterRepository;
class CritterDexStorage;
class Economy;
enum class CharacterAge : std::uint8_t;
enum class Rarity : std::uint8_t;

// Changes the collection book that the screens show.
class IDexWriter {
public:
	virtual ~IDexWriter() = default;
	virtual void SetCache(const Economy& economy, const CharacterRepository& characterRepository,
		const CritterDexStorage& dexStorage) = 0;
	virtual void SetBadgeCache(const BadgeDexStorage& badgeDexStorage) = 0;
	// Says whether the species was not yet captured at that age.
	virtual bool AddCritter(
		const std::string& id, CharacterAge age, Rarity characterRarity, const Economy& economy) = 0;
};
