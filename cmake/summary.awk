# Reads the output of the test processes, shows what failed and counts.

function Fail(title) {
	failed++
	printf "%s%s\n\n", output, title
	output = ""
}

/^\[ RUN      \] / { running = substr($0, 14); output = ""; next }
# Tests that share a goal say what each has reached and missed of it. What none has reached is listed at the end.
/^\[  REACHED \] / { reached[substr($0, 14)]; next }
/^\[   MISSED \] / { if (!(substr($0, 14) in missed)) goals[++goalCount] = substr($0, 14); missed[substr($0, 14)]; next }
/^\[       OK \] / { passed++; running = output = ""; next }
/^\[  SKIPPED \] .* ms\)$/ { printf "%s%s\n", output, $0; running = output = ""; next }
/^\[  FAILED  \] .* ms\)$/ { Fail($0); running = ""; next }
/^\[/ && !running { next }

# A process may also break off in the middle of a test, or find leaks after its last one.
/^ended with / {
	if (running)
		Fail("[  FAILED  ] " running " broke off (exit code " $3 "); the tests after it did not run")
	else if ($3 != 0 && $3 != 1 || output ~ /ERROR: /)
		Fail("[  FAILED  ] after the last test (exit code " $3 ")")
	running = output = ""
	next
}
{ output = output $0 "\n" }

END {
	for (goal = 1; goal <= goalCount; goal++)
		if (!(goals[goal] in reached)) print "Never met: " goals[goal]
	printf "%d passed, %d failed\n", passed, failed
	exit failed > 0 || passed == 0
}
