#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
class Image;
class Label;
} // namespace velmora

namespace critters {

class SimpleImageCell;
struct ProfileAvatar;

// A player on a leaderboard: rank, avatar and name. The first three ranks have a medal and colours of their own. A
// derived class shows the score.
class BaseLeaderboardCardView : public Component {
public:
	// The name was written by another player, so it is shown without markup and shortened to fit.
	void Set(std::string_view name, std::int32_t rank, const ProfileAvatar& avatar, bool self);
	void Hide();

	void List(Members& m) override;

private:
	void ShowRank(std::int32_t rank, bool self);

	Ref<Group> canvasGroup;
	std::vector<Color> backgrounds; // for ranks 1 to 3, other players, and the player
	std::vector<Sprite> medals;
	std::vector<Color> corners;
	Ref<Image> background;
	Ref<Image> medal;
	Ref<Object> cornersParent;
	std::vector<Ref<Image>> cornerImages;
	Ref<Label> rankText;
	Ref<SimpleImageCell> avatarImage;
	Ref<Label> nameText;
	Ref<Object> selfTag;
};

} // namespace critters
