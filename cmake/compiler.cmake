# How everything is compiled. KIND chooses among four builds. For the first two each folder is one unit, which costs the
# least when all of it is compiled; for the others each file is, which costs the least when one of them changes.
#   release  build/        what ./play and ./bench run
#   suite    build/suite/  with address and undefined-behaviour sanitizers; what ./test runs
#   test     build/test/   the same; what ./test FOLDER runs
#   dev      build/dev/    unoptimised, for the shortest wait
set(KIND release CACHE STRING "release, suite, test or dev")
if(KIND MATCHES "release|suite")
    set(FOLDERS_ARE_UNITS ON)
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})
set(CMAKE_ARCHIVE_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/lib)
set(CMAKE_OPTIMIZE_DEPENDENCIES ON)

# Designated initializers leave fields out on purpose; g++ 12 sees overlaps in std::string that aren't there.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-restrict)
if(CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
    # It sees references into temporaries in whatever is looked up by a name. Older ones don't know the option, and say so
    # below every error.
    add_compile_options(-Wno-dangling-reference)
endif()
if(FOLDERS_ARE_UNITS)
    # It takes the sources of a unit for headers, which several others might include.
    add_compile_options(-Wno-subobject-linkage)
endif()
if(KIND STREQUAL release)
    # With a whole folder to inline, g++ 12 also sees empty std::functions and endless texts that aren't there.
    add_compile_options(-O1 -Wno-maybe-uninitialized -Wno-stringop-overflow)
    set(optimised -O2) # What a frame's time goes into.
elseif(KIND MATCHES "suite|test")
    set(sanitizers -fsanitize=address,undefined -fno-sanitize-recover=undefined)
    # A check at every use of a pointer doubles the size of the programs and adds half to the time of compiling them.
    # A null or wild pointer is caught all the same, by the address sanitizer.
    set(spared -fno-sanitize=null,nonnull-attribute,returns-nonnull-attribute,alignment,pointer-overflow,object-size,vptr)
    add_compile_options(${sanitizers} ${spared} -fno-pie -D_GLIBCXX_ASSERTIONS)
    add_link_options(${sanitizers} -no-pie)
    set(optimised -O1 -fno-omit-frame-pointer)
elseif(NOT KIND STREQUAL dev)
    message(FATAL_ERROR "KIND is release, suite, test or dev, not '${KIND}'")
endif()
if(NOT KIND STREQUAL release)
    add_compile_options(-g1)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # These settings let all checkouts of the repository share one cache, precompiled header included.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
    add_compile_options(-fpch-preprocess)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
