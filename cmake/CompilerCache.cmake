# Compiles everything through ccache. It caches precompiled headers only if they have no time stamps. They
# contain the sizes of their sources, so even a changed comment must count as a change. All paths are relative
# or begin with /proc/self/cwd, so that clones in different folders share the cache. A package uses what was
# compiled for build/release.
file(RELATIVE_PATH buildFolder ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR})
if(package)
    set(buildFolder build/release)
endif()
# Without large pages, the compiler spends a fifth of its time on getting memory.
set(largePages GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864)
set(CMAKE_CXX_COMPILER_LAUNCHER env ${largePages} PWD=/proc/self/cwd CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
    CCACHE_NOHASHDIR=1 CCACHE_COMMENTS=1 CCACHE_SLOPPINESS=pch_defines,time_macros,locale ccache)
add_compile_options("SHELL:-Xclang -fno-pch-timestamp" -fdebug-compilation-dir=${buildFolder})
set(createHeaders -fpch-instantiate-templates -Xclang -emit-pch -x c++-header -Xclang -include -Xclang)
set(CMAKE_CXX_COMPILE_OPTIONS_CREATE_PCH ${createHeaders} CMakeFiles/Kiln.dir/cmake_pch.hxx)
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
