#include "services/Rivals.h"

#include "services/DocumentService.h"
#include "services/LeaderboardService.h"
#include "services/LocalServices.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"

namespace {

// A name is one word of each list, which gives a hundred names.
constexpr const char* Moods[] = {
	"Brave", "Dozy", "Jolly", "Lucky", "Misty", "Nifty", "Perky", "Rusty", "Sunny", "Zippy"};
constexpr const char* Things[] = {
	"Acorn", "Bean", "Comet", "Fern", "Mochi", "Otter", "Pebble", "Quill", "Twig", "Wisp"};
constexpr int RivalCount = std::size(Moods) * std::size(Things);

constexpr const char* Species[] = {"armadillo", "axolotl", "bat", "camel", "chicken", "crab", "duck", "fox", "frog",
	"goat", "hedgehog", "llama", "monkey", "moth", "otter", "penguin", "pig", "rabbit", "raccoon", "sloth", "snail",
	"turtle"};
constexpr int PartySize = 5;

constexpr int LevelsInAnArea = 7;
constexpr int BestRivalsLevels = 55;
constexpr int BestRivalsDexScore = 2400;

std::string IdOf(int rival) { return Format("00000000-0000-4000-8000-{0:D12}", rival); }

// From 0 to 1. Most rivals are near the start, so that a new player soon overtakes some.
double ProgressOf(int rival, RandomEngine& random) {
	const double rank = (rival * 37 % RivalCount + 1.0) / RivalCount;
	return rank * rank * (0.8 + 0.2 * random.NextDouble());
}

JsonValue ProfileOf(int rival) {
	RandomEngine random(rival);
	const auto anySpecies = [&random] { return Species[random.Range(0, static_cast<int>(std::size(Species)))]; };
	const double progress = ProgressOf(rival, random);

	JsonValue profile;
	profile["Name"] = std::string(Moods[rival % std::size(Moods)]) + Things[rival / std::size(Moods)];
	profile["AccountID"] = IdOf(rival);
	JsonValue& metadata = profile["Metadata"];
	metadata["metadata_version"] = "1";
	metadata["avatar_id"] = anySpecies();
	metadata["avatar_character_age"] = progress > 0.3 ? "2" : "1"; // adult or baby
	metadata["roster_count"] = ToText(PartySize + static_cast<int>(60 * progress));
	metadata["relics_count"] = ToText(static_cast<int>(90 * progress));
	for (int slot = 1; slot <= PartySize; ++slot)
		metadata[Format("party_member_{0}_character_id", slot)] = anySpecies();
	return profile;
}

// The score on a progression board encodes the stage as 100 * area + level. All other boards get a dex score.
std::int64_t ScoreOf(const std::string& boardId, double progress) {
	if (!boardId.contains(":progression:")) return 5 + 5 * static_cast<int>(progress * BestRivalsDexScore / 5);
	const int levels = 1 + static_cast<int>(progress * BestRivalsLevels);
	return levels / LevelsInAnArea * 100 + levels % LevelsInAnArea;
}

LeaderboardService::Scores ScoresOn(const std::string& boardId) {
	RandomEngine random(NameHash(boardId));
	LeaderboardService::Scores scores;
	for (int rival = 0; rival < RivalCount; ++rival)
		scores.push_back({IdOf(rival), ScoreOf(boardId, ProgressOf(rival, random))});
	return scores;
}

} // namespace

void AddRivals(LocalServices& services) {
	for (int rival = 0; rival < RivalCount; ++rival) {
		services.Get<DocumentService>()->Store(
			DocumentService::Visibility::Public, IdOf(rival), "velmora-platform-player-profile", ProfileOf(rival));
	}
	services.Get<LeaderboardService>()->populate = &ScoresOn;
}
