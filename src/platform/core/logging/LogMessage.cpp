/*
 * Writes a line as JSON; the readable form puts the message in front as well.
 */
#include "platform/core/logging/LogMessage.h"

namespace Velmora {

std::string LogMessage::ToText(bool isHumanReadable) const {
	if (!isHumanReadable) return ToJson(*this);
	return message + "\n" + ToJson(*this, JsonStyle::Indented);
}

} // namespace Velmora
