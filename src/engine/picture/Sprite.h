#pragma once

#include "base/records/TypeDescriptor.h"
#include "engine/assets/Assets.h"
#include "engine/math/Geometry.h"

struct Picture;
struct SpriteSource;

// A picture to be drawn: a light value that many images can share. Its pixels are fetched when it is first drawn. Sizes
// are units of the interface.
//
// Atlas pictures are named by their address, or as "atlas/drawing": "look/button-body". In a template and in data a
// sprite stands as such a text.
class Sprite {
public:
	Sprite() = default;
	// For those who found it in an atlas themselves.
	explicit Sprite(std::shared_ptr<SpriteSource> source) : source_(std::move(source)) {}
	// Empty, with a warning in the log, when there is none of this name. May be called from any thread.
	static Sprite Find(std::string_view address);
	// Of pixels that came from elsewhere, at most 1024 a side; more are made smaller. Its room is given back by Release
	// or with the last copy.
	static Sprite Of(const Picture& picture);

	// False when there is none, or when it was released.
	explicit operator bool() const;
	bool operator==(const Sprite&) const = default;
	void Release();

	// Empty for pictures that came from elsewhere.
	const std::string& address() const;
	float width() const;
	float height() const;
	// Fractions of its size, from the lower left corner.
	Vector2 pivot() const;
	// Whether the picture is opaque at a place given in such fractions. True when nobody noted where it is.
	bool IsOpaque(Vector2 share) const;

	// For whoever draws it.
	const SpriteSource* source() const { return source_.get(); }

private:
	std::shared_ptr<SpriteSource> source_;
};

template<>
struct DescriptorOf<Sprite> {
	static const TypeDescriptor descriptor;
};

// Loading a sprite opens its atlas. The pixels are decoded only when it is drawn: most loaded sprites never are.
template<>
struct AssetLoader<Sprite> {
	static constexpr const char* kind = "sprite";
	static constexpr bool onWorker = true;
	static std::shared_ptr<const Sprite> Load(const std::string& address);
};
