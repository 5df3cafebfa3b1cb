/*
 * Maps the elapsed share of a tween to its progress. Only the In shape of each family is a
 * formula; Ease splits an easing into family and form through Describe, and gets Out and InOut by
 * mirroring In. Since Ease settles both ends beforehand, In receives no x outside 0 to 1, which
 * keeps the root of Circ real.
 */
#include "velmora/engine/motion/Easing.h"

#include <numbers>

namespace velmora {

namespace {

// Four parabolas of equal steepness that meet at height 1, for example at y = 1 / 2.75. This is
// the Out shape, so In mirrors it and OutBounce mirrors it back.
double Bounce(double y) {
	constexpr double k = 7.5625;
	if (y < 1 / 2.75) return k * y * y;
	if (y < 2 / 2.75) return k * (y - 1.5 / 2.75) * (y - 1.5 / 2.75) + 0.75;
	if (y < 2.5 / 2.75) return k * (y - 2.25 / 2.75) * (y - 2.25 / 2.75) + 0.9375;
	return k * (y - 2.625 / 2.75) * (y - 2.625 / 2.75) + 0.984375;
}

enum class Kind { Linear, Sine, Quad, Cubic, Circ, Back, Bounce };
enum class Form { In, Out, InOut };

double In(Kind kind, double x, double overshoot) {
	switch (kind) {
	case Kind::Linear: return x;
	case Kind::Sine: return 1 - std::cos(std::numbers::pi * x / 2);
	case Kind::Quad: return x * x;
	case Kind::Cubic: return x * x * x;
	case Kind::Circ: return 1 - std::sqrt(1 - x * x);
	// Falls below zero before it rises: with the default overshoot, x = 0.5 gives about -0.088.
	case Kind::Back: return x * x * ((overshoot + 1) * x - overshoot);
	case Kind::Bounce: return 1 - Bounce(1 - x);
	}
	return x;
}

struct Curved {
	Kind kind;
	Form form;
};

Curved Describe(Easing easing) {
	switch (easing) {
	case Easing::Linear: return {Kind::Linear, Form::In};
	case Easing::InSine: return {Kind::Sine, Form::In};
	case Easing::OutSine: return {Kind::Sine, Form::Out};
	case Easing::InOutSine: return {Kind::Sine, Form::InOut};
	case Easing::InQuad: return {Kind::Quad, Form::In};
	case Easing::OutQuad: return {Kind::Quad, Form::Out};
	case Easing::InOutQuad: return {Kind::Quad, Form::InOut};
	case Easing::InCubic: return {Kind::Cubic, Form::In};
	case Easing::OutCubic: return {Kind::Cubic, Form::Out};
	case Easing::InOutCubic: return {Kind::Cubic, Form::InOut};
	case Easing::InCirc: return {Kind::Circ, Form::In};
	case Easing::OutCirc: return {Kind::Circ, Form::Out};
	case Easing::InOutCirc: return {Kind::Circ, Form::InOut};
	case Easing::InBack: return {Kind::Back, Form::In};
	case Easing::OutBack: return {Kind::Back, Form::Out};
	case Easing::InOutBack: return {Kind::Back, Form::InOut};
	case Easing::InBounce: return {Kind::Bounce, Form::In};
	case Easing::OutBounce: return {Kind::Bounce, Form::Out};
	case Easing::InOutBounce: return {Kind::Bounce, Form::InOut};
	}
	// Reached only by a value outside the enumeration, which then eases like the default.
	return {Kind::Quad, Form::Out};
}

}  // namespace

double Ease(Easing easing, double x, double overshoot) {
	// Exact at both ends, whatever the formula rounds to.
	if (x <= 0) return 0;
	if (x >= 1) return 1;
	const auto [kind, form] = Describe(easing);
	if (form == Form::In) return In(kind, x, overshoot);
	if (form == Form::Out) return 1 - In(kind, 1 - x, overshoot);
	// Each half is drawn at half height, which would halve the dip of Back as well. With the
	// default overshoot, the larger one keeps it at about 0.1.
	overshoot *= 1.525;
	// The halves meet at 0.5. InOutQuad at 0.75 takes In(0.5) = 0.25 and returns 1 - 0.125 =
	// 0.875.
	return x < 0.5 ? In(kind, 2 * x, overshoot) / 2 : 1 - In(kind, 2 - 2 * x, overshoot) / 2;
}

} // namespace velmora
