#pragma once

namespace critters {

// The keys of the entries that the game stores in a public profile's metadata. All values are texts.
namespace PlayerProfileMetadataKeys {
inline constexpr const char* MetadataVersion = "metadata_version";
inline constexpr const char* AvatarId = "avatar_id";                      // a species
inline constexpr const char* AvatarCharacterAge = "avatar_character_age"; // the number of a CharacterAge
inline constexpr const char* RosterCount = "roster_count";
inline constexpr const char* RelicsCount = "relics_count";
inline constexpr const char* PartyMember1CharacterId = "party_member_1_character_id";
inline constexpr const char* PartyMember2CharacterId = "party_member_2_character_id";
inline constexpr const char* PartyMember3CharacterId = "party_member_3_character_id";
inline constexpr const char* PartyMember4CharacterId = "party_member_4_character_id";
inline constexpr const char* PartyMember5CharacterId = "party_member_5_character_id";

// The index counts from 0. Null when it is not one of the five party slots.
constexpr const char* GetPartyMemberIndexKey(int index) {
	constexpr const char* keys[] = {PartyMember1CharacterId, PartyMember2CharacterId, PartyMember3CharacterId,
		PartyMember4CharacterId, PartyMember5CharacterId};
	return index >= 0 && index < 5 ? keys[index] : nullptr;
}
} // namespace PlayerProfileMetadataKeys

} // namespace critters
