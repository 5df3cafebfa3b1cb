#pragma once

namespace critters {

class BadgeRepository;
class IDexReader;

// True once the boss of the campaign's last stage has been defeated. The player's stage cannot tell, since no stage
// follows; but the badge of the last area counts its victories, one at each difficulty.
bool IsCampaignComplete(const BadgeRepository& badges, const IDexReader& dex);

} // namespace critters
