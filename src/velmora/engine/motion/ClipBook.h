#pragma once

#include "velmora/base/records/TypeDescriptor.h"
#include "velmora/engine/motion/Clip.h"

#include <memory>

namespace velmora {

// The clips of one kind of animator and the parameters that choose among them, as written in a .clips file:
//
//     <Clips>
//         <Parameter name="state" value="1"/>
//         <Trigger name="hurt"/>
//         <Clip name="Hurt" when="hurt" seconds="0.3">
//             <Figure flash="0 0.5, 0.08 0" x="0 0, 0.08 -12, 0.3 0"/>
//             <Figure part="tail" angle="0 0, 0.1 7, 0.3 0"/>
//             <Child name="Star" active="0 1" tint="0 white, 0.3 danger" fill="0 0, 0.3 1" width="0 40, 0.3 80"/>
//             <Event time="0.2" call="PlayParticle" number="3"/>
//         </Clip>
//         <Clip name="Idle" when="state=0" seconds="1.6" loops="true" offset="offset"> ... </Clip>
//     </Clips>
//
// Clips are listed by priority: a clip that plays once is interrupted only by those above it, and then
// gives way to what the parameters say; with `stays="true"` it keeps its last pose until another is asked for. One with
// a higher `layer` plays on top of the others. Keys are written like those of a curve, time and value, and ease in and
// out, unless the clip says `straight="true"`.
class ClipBook {
public:
	struct Parameter {
		std::string name;
		float value = 0;
		bool isTrigger = false;
	};

	// Cached while anybody holds it. Throws when the file is missing or malformed.
	static std::shared_ptr<const ClipBook> Get(const std::string& address);
	// Throws a FormatException that names file and line.
	static std::shared_ptr<const ClipBook> Read(std::string_view text, const std::string& fileName);

	std::vector<Parameter> parameters;
	std::vector<Clip> clips;
	int layerCount = 1;

	// -1 when there is none.
	int FindClip(std::string_view name) const;
	int FindParameter(std::string_view name) const;
};

// In templates, an animator names its clips by their address.
template<>
struct DescriptorOf<std::shared_ptr<const ClipBook>> {
	static const TypeDescriptor descriptor;
};

} // namespace velmora
