/*
 * Poses and draws a character made of sprites that turn about joints. Setting a sprite rebuilds
 * the parts, eyes and mouths from the atlas; an animator then writes the pose through the pointers
 * that Keyed returns, and Draw reads it. A rebuild discards the parts those pointers may lead
 * into, so it raises the version to have them fetched again. Drawing nests planes from the
 * object's own through the pose of the whole figure to that of each part.
 */
#include "velmora/engine/motion/Figure.h"

#include "velmora/base/random/Random.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/picture/AtlasCache.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/SpriteSource.h"
#include "velmora/engine/scene/Object.h"

#include <algorithm>
#include <numbers>

namespace velmora {

namespace {

// The radius for which eyes of other expressions are drawn.
constexpr float DrawnRadius = 10;
// How high above an eye its brow sits.
constexpr float BrowHeight = 1.5f;

// Every few seconds it blinks, each time a little earlier or later.
constexpr double BlinkPeriod = 4;
constexpr double BlinkVariation = 1;
constexpr double BlinkLength = 0.12;

// How high a figure has to jump for its shadow to vanish.
constexpr float ShadowReach = 160;

// A negative width mirrors the content, which DrawEyes relies on.
ProjectedPlane Stretched(const ProjectedPlane& plane, Vector2 point, float width, float height) {
	return plane.Inner(point, {width, 0}, {0, height});
}

} // namespace

// Values that only a whole figure has, such as Alpha, give null here, and so does asking Keyed for
// them on a named part.
float* Figure::Departure::Find(KeyedValue value) {
	switch (value) {
	case KeyedValue::X: return &x;
	case KeyedValue::Y: return &y;
	case KeyedValue::Angle: return &angle;
	case KeyedValue::ScaleX: return &scaleX;
	case KeyedValue::ScaleY: return &scaleY;
	default: return nullptr;
	}
}

ProjectedPlane Figure::Departure::Applied(const ProjectedPlane& plane, Vector2 joint) const {
	Vector2 right{scaleX, 0};
	Vector2 up{0, scaleY};
	if (angle != 0) {
		const float turn = angle * std::numbers::pi_v<float> / 180;
		const Vector2 ahead{std::cos(turn), std::sin(turn)};
		right = ahead * scaleX;
		up = Vector2{-ahead.y, ahead.x} * scaleY;
	}
	// The origin is shifted so that the joint stays put under turning and scaling. With the joint
	// at (10, 0) and a turn of 90 degrees, right is (0, 1) and the origin (10, -10), so the joint
	// lands on (10, 0) again.
	return plane.Inner(joint + Vector2{x, y} - right * joint.x - up * joint.y, right, up);
}

void Figure::List(Members& m) {
	Graphic::List(m);
	m("sprite", sprite_)("shadow", shadow)("faces", faces)("brow", brow)("rimTint", rimTint)("blinks", blinks)(
		"frowns", frowns_);
	m.Optional("mouth", mouth);
}

void Figure::OnCreated() {
	// A random phase keeps figures from blinking in unison. A separate generator leaves the gameplay sequence alone.
	RandomEngine random;
	blinkPhase = random.Range(0.0f, static_cast<float>(BlinkPeriod));
	// List reaches the sprite member directly, not through SetSprite, so the parts are built here.
	TakeParts();
}

void Figure::SetSprite(Sprite sprite) {
	sprite_ = std::move(sprite);
	TakeParts();
}

void Figure::TakeParts() {
	// Counted even when no sprite follows, because clearing the parts already invalidates pointers
	// into them.
	++version_;
	parts.clear();
	eyes.clear();
	mouths.clear();
	if (!sprite_) return;
	// The pivot is a fraction of the size. A sprite of 100 by 200 with the pivot (0.5, 0) gets a
	// canvas from -50 to 50 across and from 0 to 200 in height.
	const Vector2 pivot = sprite_.pivot() * Vector2{sprite_.width(), sprite_.height()};
	canvas = {-pivot.x, -pivot.y, sprite_.width(), sprite_.height()};
	const AtlasCache::Atlas* atlas = nullptr;
	const AtlasFigure* figure = AtlasCache::FindFigure(sprite_.address(), atlas);
	if (!figure) {
		// The only part has no name, so just the pose of the whole figure can move it.
		parts.push_back({.name = {}, .sprite = sprite_, .joint = {}, .pose = {}});
		return;
	}
	// The atlas measures down from the top left corner, the canvas up from the pivot: with the top
	// at 200, a y of 30 becomes 170.
	const auto point = [&](float x, float y) { return Vector2{canvas.left + x, canvas.top() - y}; };
	for (const AtlasPart& part : figure->parts) {
		parts.push_back({.name = part.name,
			.sprite = Sprite(AtlasCache::SpriteAt(*atlas, part.sprite)),
			.joint = point(part.jointX, part.jointY),
			.isEyes = part.name == "eyes",
			.pose = {}});
	}
	for (const AtlasEye& eye : figure->eyes) eyes.push_back({point(eye.x, eye.y), eye.radius});
	for (const AtlasEye& each : figure->mouths) mouths.push_back({point(each.x, each.y), each.radius});
}

Vector2 Figure::drawnSize() const {
	if (!sprite_) return {};
	const AtlasRegion& picture = sprite_.source()->picture;
	return {picture.width / picture.pixelsPerUnit, canvas.top() - picture.trimTop / picture.pixelsPerUnit};
}

void Figure::Rest() {
	pose = {};
	// The poses are overwritten in place, so pointers from Keyed stay valid and the version stays
	// the same.
	for (Part& part : parts) part.pose = {};
	poseAlpha = 1;
	flash = rim = poseEyes = brows = mouthOpening = 0;
}

float* Figure::Keyed(std::string_view part, KeyedValue value) {
	if (!part.empty()) {
		const auto found = std::ranges::find(parts, part, &Part::name);
		return found == parts.end() ? nullptr : found->pose.Find(value);
	}
	switch (value) {
	case KeyedValue::Alpha: return &poseAlpha;
	case KeyedValue::Flash: return &flash;
	case KeyedValue::Rim: return &rim;
	case KeyedValue::Eyes: return &poseEyes;
	case KeyedValue::Brows: return &brows;
	case KeyedValue::Mouth: return &mouthOpening;
	default: return pose.Find(value);
	}
}

ProjectedPlane Figure::OwnPlane(const Painter& painter) const {
	const ProjectedPlane plane = painter.PlaneOf(object().transform());
	if (!object().transform().rectangle()) return plane;
	const Rect room = area();
	// The smaller ratio makes the whole canvas fit: 100 by 200 in a room of 300 by 300 is scaled
	// by 1.5 and centred.
	const float scale = std::min(room.width / canvas.width, room.height / canvas.height);
	return Stretched(plane, room.middle() - canvas.middle() * scale, scale, scale);
}

Eyes Figure::PresentEyes() const {
	// The fraction is cut off, so 2.7 means Happy. A value between 0 and 1 gives Open and thereby
	// suppresses blinking.
	if (poseEyes > 0) return static_cast<Eyes>(static_cast<int>(poseEyes));
	if (!blinks) return Eyes::Open;
	const double time = Clock().gameTime + blinkPhase;
	const double period = std::floor(time / BlinkPeriod);
	// The delay within a period follows from its number alone, so no state is kept and repeated
	// calls in a frame agree. At time 9 the period is 2 and the delay 0.236, so the eyes are
	// closed from 8.236 to 8.356.
	const double variation = std::fmod(period * std::numbers::phi, BlinkVariation);
	const double since = time - period * BlinkPeriod - variation;
	return since >= 0 && since < BlinkLength ? Eyes::Blink : Eyes::Open;
}

void Figure::Draw(Painter& painter) {
	if (parts.empty()) return;
	const ProjectedPlane plane = OwnPlane(painter);
	if (shadow) {
		// The shadow follows the figure sideways but stays on the ground. At a height of 40 it has
		// 0.75 of its size, and below the ground it grows no further.
		const float size = std::clamp(1 - pose.y / ShadowReach, 0.0f, 1.0f);
		painter.DrawSprite(Stretched(plane, {pose.x, 0}, size * pose.scaleX, size), shadow,
			Color::White.WithAlpha(tint_.alpha * poseAlpha));
	}
	const ProjectedPlane whole = pose.Applied(plane, {});
	if (rim > 0) DrawRim(painter, whole);
	const auto flatness = look_ == Look::Greyscale ? 0 : std::clamp(flash, 0.0f, 1.0f) * 255;
	DrawParts(painter, whole, tint_, PaintKind::Of(look_), static_cast<std::uint8_t>(flatness));
}

// An outline: the silhouette, drawn behind the figure at eight offsets.
void Figure::DrawRim(Painter& painter, const ProjectedPlane& plane) {
	constexpr int sides = 8;
	for (int side = 0; side < sides; ++side) {
		const float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / sides;
		const Vector2 point = Vector2{std::cos(turn), std::sin(turn)} * rim;
		DrawParts(painter, Stretched(plane, point, 1, 1), rimTint, PaintKind::Flat, 0);
	}
}

void Figure::DrawParts(
	Painter& painter, const ProjectedPlane& plane, const Color& tint, std::uint8_t kind, std::uint8_t flatness) {
	// Holds the plane of the latest part that isn't eyes. Eyes are drawn on it with that part's
	// alpha, so they have to be listed right after the part they belong to.
	ProjectedPlane before = plane;
	Color color = tint;
	for (const Part& part : parts) {
		// Brows and mouth are drawn in the turn of the eyes, so this leaves them out of the
		// silhouette too.
		if (part.isEyes && kind == PaintKind::Flat) continue;
		if (!part.isEyes) {
			before = part.pose.Applied(plane, part.joint);
			color.alpha = tint.alpha * PartAlpha(part);
		}
		// Open has no entry in the faces, so Blink, which is 1, uses the first. Open eyes, or an
		// expression without a picture, fall back to the part's own sprite.
		const auto face = part.isEyes ? static_cast<std::size_t>(PresentEyes()) : 0;
		if (face > 0 && face <= faces.size())
			DrawEyes(painter, before, faces[face - 1], 0, color, kind, flatness);
		else
			painter.DrawSprite(before, part.sprite, canvas, color, kind, flatness);
		if (part.isEyes && (frowns_ || brows > 0)) DrawEyes(painter, before, brow, BrowHeight, color, kind, flatness);
		if (part.isEyes && mouthOpening > 0) DrawMouth(painter, before, color);
	}
}

void Figure::DrawMouth(Painter& painter, const ProjectedPlane& head, const Color& tint) const {
	for (const Eye& each : mouths) {
		const float size = each.radius / DrawnRadius;
		// Only the height follows the opening, so the mouth opens from its pivot line: a radius of
		// 5 opened by 0.5 is scaled by 0.5 across and 0.25 in height.
		painter.DrawSprite(Stretched(head, each.center, size, size * mouthOpening), mouth, tint, look_);
	}
}

// Parts behind a translucent one would show through, so they fade first and the head last.
float Figure::PartAlpha(const Part& part) const {
	// The index of the last part that isn't eyes. With body, tail, head and eyes it is 2, and at a
	// pose alpha of 0.5 the first three get 0, 0.5 and 1. The list must not be empty, which Draw
	// checks first.
	const std::size_t last = parts.size() - (parts.back().isEyes ? 2 : 1);
	if (poseAlpha >= 1 || last == 0) return poseAlpha;
	// The index comes from the address, so the argument has to be an element of the list itself,
	// not a copy.
	const float point = static_cast<float>(&part - parts.data()) / static_cast<float>(last);
	return std::clamp(2 * poseAlpha - 1 + point, 0.0f, 1.0f);
}

// A picture at each eye, the farther one mirrored.
void Figure::DrawEyes(Painter& painter, const ProjectedPlane& head, const Sprite& sprite, float height,
	const Color& tint, std::uint8_t kind, std::uint8_t flatness) const {
	float side = 1;
	for (const Eye& eye : eyes) {
		const float size = eye.radius / DrawnRadius;
		// The height counts in radii, so a brow at 1.5 sits 15 units above the centre of an eye
		// with radius 10.
		const ProjectedPlane plane = Stretched(head, eye.center + Vector2{0, eye.radius * height}, size * side, size);
		// The picture is centred on the eye whatever its own pivot is.
		const Rect area{-sprite.width() / 2, -sprite.height() / 2, sprite.width(), sprite.height()};
		painter.DrawSprite(plane, sprite, area, tint, kind, flatness);
		side = -side;
	}
}

} // namespace velmora
