# Compiles for Windows on Linux, with MinGW's headers and those of Debian's Qt. Nothing is linked: Qt for Windows is
# missing here.
set(CMAKE_SYSTEM_NAME Windows)
set(CMAKE_SYSTEM_PROCESSOR x86_64)
set(CMAKE_C_COMPILER_TARGET x86_64-w64-mingw32)
set(CMAKE_CXX_COMPILER_TARGET x86_64-w64-mingw32)
set(CMAKE_RC_COMPILER x86_64-w64-mingw32-windres)
set(CMAKE_TRY_COMPILE_TARGET_TYPE STATIC_LIBRARY)

# clang doesn't find the C++ library of Debian's MinGW by itself.
file(GLOB library /usr/lib/gcc/x86_64-w64-mingw32/*-posix/include/c++)
set(CMAKE_CXX_STANDARD_INCLUDE_DIRECTORIES ${library} ${library}/x86_64-w64-mingw32 ${library}/backward)

set(debian x86_64-linux-gnu)
set(CMAKE_LIBRARY_ARCHITECTURE ${debian})
set(CMAKE_PREFIX_PATH /usr/lib/${debian}/cmake)
set(QT_HOST_PATH /usr)
set(CMAKE_FIND_PACKAGE_TARGETS_GLOBAL ON)

# /usr/include must not be searched: its stdio.h would hide MinGW's. Here lies what is wanted of it.
set(headers ${CMAKE_BINARY_DIR}/headers)
set(OPENSSL_INCLUDE_DIR ${headers})
set(CMAKE_PROJECT_Quorvan_INCLUDE ${CMAKE_CURRENT_LIST_DIR}/without_linking.cmake)
