# What `cmake --install` puts on a machine: the server, its administration, and the unit that runs the one.
install(TARGETS zserver zadmin ZCLBasica RUNTIME DESTINATION bin LIBRARY DESTINATION lib/zintra)
install(CODE "set(unidad \"${CMAKE_SOURCE_DIR}/server/zserver.service\")")
install(CODE [[
    # Only now is it known where the program will be.
    set(destino "${CMAKE_INSTALL_PREFIX}/lib/systemd/system/zserver.service")
    message(STATUS "Installing: $ENV{DESTDIR}${destino}")
    configure_file("${unidad}.in" "$ENV{DESTDIR}${destino}" @ONLY)
    list(APPEND CMAKE_INSTALL_MANIFEST_FILES "${destino}")
]])

# With --component: the client, or the development environment, in a folder that can be copied to other computers.
function(zcl_para_otros componente programa)
    install(TARGETS ${programa} ${ARGN}
        RUNTIME DESTINATION bin COMPONENT ${componente} EXCLUDE_FROM_ALL
        LIBRARY DESTINATION lib/zintra COMPONENT ${componente} EXCLUDE_FROM_ALL)
endfunction()
zcl_para_otros(cliente zclient ZCLBasica ZCLGui ZCLGuiMap ZCLGuiWeb ZCLClientRunGui)
zcl_para_otros(desarrollo zdevelop ZCLBasica ZCLGui ZCLGuiMap ZCLGuiWeb)
