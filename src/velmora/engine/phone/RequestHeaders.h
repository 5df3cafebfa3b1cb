#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// Gives the phone's own libraries the headers that go with their requests to the platform's services. A desktop has no
// such libraries.
class IRequestHeaders : public ProcessWide<IRequestHeaders> {
public:
	virtual ~IRequestHeaders() = default;
	static std::shared_ptr<IRequestHeaders> MakeDefault() { return std::make_shared<IRequestHeaders>(); }

	// A JSON object of names and values.
	virtual void Set(const std::string& /*headers*/) {}
};

} // namespace velmora
