#include <cstdio>
#include <exception>

#include "Content.h"

int main(int count, char** arguments) {
	if (count != 3 && count != 4) {
		std::fputs("Usage: content PROJECT-FOLDER OUTPUT-FOLDER [CACHE-FOLDER]\n", stderr);
		return 2;
	}
	try {
		Content::Build(arguments[1], arguments[2], count == 4 ? arguments[3] : "");
	} catch (const std::exception& fault) {
		std::fprintf(stderr, "%s\n", fault.what());
		return 1;
	}
}
