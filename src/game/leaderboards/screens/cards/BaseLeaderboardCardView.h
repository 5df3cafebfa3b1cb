#pragma once

#include "base/events/BindableEvent.h"
#include "engine/math/Color.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Group;
class Image;
class Label;
class SimpleImageCell;
struct ProfileAvatar;

// One player on a leaderboard: rank, avatar and name. The first three have a medal and colours of their own. A derived
// class adds the board's score.
class BaseLeaderboardCardView : public Component {
public:
	// The name is somebody else's text: it is shown plain and cut to a length that fits.
	void Set(std::string_view name, std::int32_t rank, const ProfileAvatar& avatar, bool self);
	void Hide();

	void List(Members& m) override;

private:
	void ShowRank(std::int32_t rank, bool self);

	Ref<Group> canvasGroup;
	std::vector<Color> backgrounds; // ranks 1 to 3, any other player, the player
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
