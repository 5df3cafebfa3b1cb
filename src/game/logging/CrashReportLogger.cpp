/*
 * Passes messages and exceptions to the current crash reporter, which is looked up again for each
 * call.
 */
#include "game/logging/CrashReportLogger.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/phone/CrashReporter.h"

namespace critters {

void CrashReportLogger::BreadCrumb(const std::string& message) { ICrashReporter::Current().Log(message); }
void CrashReportLogger::Warn(const std::string& message) { ICrashReporter::Current().Log(message); }
// Warnings and breadcrumbs are logged alike, so the prefix makes errors recognizable.
void CrashReportLogger::Error(const std::string& message) { ICrashReporter::Current().Log("[Error]" + message); }

void CrashReportLogger::Exception(const std::exception_ptr& exception) {
	// Nested exceptions are logged from the outside in, before the report is sent, so that they
	// are attached to it.
	for (std::exception_ptr inner = InnerOf(exception); inner; inner = InnerOf(inner)) {
		const ExceptionText text = Describe(inner);
		BreadCrumb(text.message + " - " + text.stack);
	}
	const ExceptionText text = Describe(exception);
	ICrashReporter::Current().Report({text.typeName, text.message, text.stack});
}

} // namespace critters
