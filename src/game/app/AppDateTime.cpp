#include "game/app/AppDateTime.h"

namespace {

std::function<DateTime()>& Source() {
	static std::function<DateTime()> source;
	return source;
}

} // namespace

DateTime AppDateTime::UtcNow() { return Source() ? Source()() : DateTime::UtcNow(); }

void AppDateTime::SetSource(std::function<DateTime()> source) { Source() = std::move(source); }
