#pragma once

#include "velmora/engine/motion/Clip.h"
#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/picture/ProjectedPlane.h"
#include "velmora/engine/picture/Sprite.h"

namespace velmora {

// How the eyes of a figure are drawn: as in its picture, or by the pictures in `faces`.
ENUM_OF(std::uint8_t, Eyes, Open, Blink, Happy, Hurt, Crossed);

// A cutout (2D skeletal) character: a critter, enemy or boss made of sprites that clips animate. Each part rotates and
// scales about its own joint, and the whole about the point between the feet, which is the object's position. All parts
// are drawn at one depth. Any other sprite is a figure of one part.
//
// In the interface it is fitted into its object's rectangle; in the world it has its native size.
class Figure : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite);

	// Whether it looks grim all the time, as enemies do.
	bool frowns() const { return frowns_; }
	void SetFrowns(bool frowns) { frowns_ = frowns; }

	// The width of what is drawn, and how high it reaches above the ground, in units of the picture.
	Vector2 drawnSize() const;
	// Resets to the rest pose.
	void Rest();
	// A pointer to one value of the pose, for the animator: of one part or, with an empty name, of the whole figure.
	// Null when there is none. It is valid until version() changes.
	float* Keyed(std::string_view part, KeyedValue value);
	unsigned version() const { return version_; }

	void List(Members& m) override;
	void OnCreated() override;
	void Draw(Painter& painter) override;

private:
	// An offset from the rest pose, in units of the drawing and degrees.
	struct Departure {
		float x = 0;
		float y = 0;
		float angle = 0;
		float scaleX = 1;
		float scaleY = 1;

		float* Find(KeyedValue value);
		ProjectedPlane Applied(const ProjectedPlane& plane, Vector2 joint) const;
	};
	struct Part {
		std::string name;
		Sprite sprite;
		Vector2 joint; // from the figure's pivot
		bool isEyes = false; // they move with the part below them
		Departure pose;
	};
	struct Eye {
		Vector2 center;
		float radius;
	};

	void TakeParts();
	ProjectedPlane OwnPlane(const Painter& painter) const;
	void DrawParts(
		Painter& painter, const ProjectedPlane& plane, const Color& tint, std::uint8_t kind, std::uint8_t flatness);
	void DrawEyes(Painter& painter, const ProjectedPlane& head, const Sprite& sprite, float height, const Color& tint,
		std::uint8_t kind, std::uint8_t flatness) const;
	void DrawMouth(Painter& painter, const ProjectedPlane& head, const Color& tint) const;
	float PartAlpha(const Part& part) const;
	void DrawRim(Painter& painter, const ProjectedPlane& plane);
	Eyes PresentEyes() const;

	Sprite sprite_;
	Sprite shadow; // on the ground below it
	std::vector<Sprite> faces; // eyes in the order of the enumeration, without the open ones, as for a radius of 10
	Sprite brow;
	Sprite mouth; // wide open, as for a radius of 10, its pivot on the line of the closed one
	Color rimTint = Color::White;
	bool blinks = true;
	bool frowns_ = false;

	Rect canvas; // relative to the pivot
	std::vector<Part> parts;
	std::vector<Eye> eyes;
	std::vector<Eye> mouths; // none where it has a beak
	unsigned version_ = 0;

	Departure pose;
	float poseAlpha = 1;
	float flash = 0; // blend toward white, 0 to 1
	float rim = 0; // width of the outline
	float poseEyes = 0;
	float brows = 0;
	float mouthOpening = 0;
	float blinkPhase = 0;
};

} // namespace velmora
