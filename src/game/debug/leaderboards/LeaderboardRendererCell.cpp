/*
 * Fills the labels of one cell from a leaderboard entry. Name, score and rank are written for each
 * entry, while currencies, counts and party members come from the profile's metadata through one
 * helper that tolerates missing data.
 */
#include "game/debug/leaderboards/LeaderboardRendererCell.h"

#include "game/campaign/AreaIndex.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

namespace critters {

namespace {

void RenderMetadata(const std::string& key, const Ref<Label>& label, const IPlayerProfile* profile) {
	// A label may be left unset and is then skipped. A profile that lacks the key shows N/A.
	if (profile && label) label->SetText(profile->metadata().ValueOr(key, "N/A"));
}

} // namespace

void LeaderboardRendererCell::List(Members& m) {
	m("nameLabel", nameLabel)("scoreLabel", scoreLabel)("rankLabel", rankLabel);
	m("softCurrencyLabel", softCurrencyLabel)("hardCurrencyLabel", hardCurrencyLabel);
	m("rosterSizeLabel", rosterSizeLabel)("relicCountLabel", relicCountLabel);
	m("critter1Label", critter1Label)("critter2Label", critter2Label)("critter3Label", critter3Label);
	m("critter4Label", critter4Label)("critter5Label", critter5Label);
}

void LeaderboardRendererCell::Render(const LeaderboardFetcher::LeaderboardEntry& entry) {
	using namespace PlayerProfileMetadataKeys;
	const IPlayerProfile* profile = entry.profile.get();
	// A missing profile and a profile with an empty name look the same here.
	nameLabel->SetText(profile && !profile->name().empty() ? profile->name() : "Unknown");
	scoreLabel->SetText(AreaIndex::FromScore(entry.score).ToText());
	rankLabel->SetText(ToText(entry.rank));

	RenderMetadata(NameOf(ItemType::SoftCurrency), softCurrencyLabel, profile);
	RenderMetadata(NameOf(ItemType::HardCurrency), hardCurrencyLabel, profile);
	RenderMetadata(RosterCount, rosterSizeLabel, profile);
	RenderMetadata(RelicsCount, relicCountLabel, profile);
	int slot = 0;
	for (const Ref<Label>& label : {critter1Label, critter2Label, critter3Label, critter4Label, critter5Label}) {
		// Slots count from 0: critter1Label shows slot 0 and critter5Label slot 4, so the order of
		// the labels in the list matters.
		RenderMetadata(GetPartyMemberIndexKey(slot++), label, profile);
	}
}

} // namespace critters
