# Reads the sources below src/ and names every include that goes up a layer, or up a floor of the game, and every type of
# the SDK outside its namespace, where it would clash with one of another game.

function Level(path) {
	if (path ~ /^velmora\/base\//) return 0
	if (path ~ /^velmora\/engine\//) return 1
	if (path ~ /^velmora\/platform\//) return 2
	if (path ~ /^game\/(rules|tables|icons|logging|preferences)\//) return 3
	if (path ~ /^game\/ui\//) return 5
	if (path ~ /^game\/(shell|tutorials\/scripts|[a-z]+\/screens)\//) return 6
	if (path ~ /^game\/(config|app|debug)\// || path == "main.cpp") return 7
	if (path ~ /^game\//) return 4
	return -1
}

BEGIN { split("base engine platform ground features interface screens top", names) }

/^#include "/ {
	split($0, parts, "\"")
	own = Level(substr(FILENAME, length("src/") + 1))
	other = Level(parts[2])
	if (other > own) {
		printf "%s:%d: includes %s, which goes up from %s to %s\n", FILENAME, FNR, parts[2], names[own + 1], names[other + 1]
		failed = 1
	}
}

/^namespace velmora/ { inNamespace = FILENAME }

/^(class|struct|enum|ENUM|EXCEPTION).*[({]/ && FILENAME ~ /^src\/velmora\// && inNamespace != FILENAME {
	printf "%s:%d: lies outside namespace velmora\n", FILENAME, FNR
	failed = 1
}

END { exit failed }
