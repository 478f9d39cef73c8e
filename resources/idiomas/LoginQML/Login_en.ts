<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
<context>
    <name>Instances</name>
    <message>
        <source>Selecciona la aplicación...</source>
        <translation>Select application...</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
</context>
<context>
    <name>Login</name>
    <message>
        <source>.
Revisa la configuración de %1
%2</source>
        <translation>.
Check the settings of %1
%2</translation>
    </message>
    <message>
        <source>No hay definido un usuario.
Revisa la configuración de %1
%2</source>
        <translation>No user has been given.
Check the settings of %1
%2</translation>
    </message>
    <message>
        <source>Conectando...</source>
        <translation>Connecting...</translation>
    </message>
    <message>
        <source>Conexiones</source>
        <translation>Connections</translation>
    </message>
    <message>
        <source>No hay conexiones</source>
        <translation>No connections</translation>
    </message>
    <message>
        <source>Haz tab sobre el botón + de la barra superior</source>
        <translation>Tap the + button in the bar above</translation>
    </message>
    <message>
        <source>Nueva conexión</source>
        <translation>New connection</translation>
    </message>
    <message>
        <source>Editar conexión</source>
        <translation>Edit connection</translation>
    </message>
    <message>
        <source>Atrás</source>
        <translation>Back</translation>
    </message>
    <message>
        <source>Borrar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Servidor</source>
        <translation>Server</translation>
    </message>
    <message>
        <source>Usuario</source>
        <translation>User</translation>
    </message>
    <message>
        <source>Contraseña</source>
        <translation>Password</translation>
    </message>
    <message>
        <source>Guardar</source>
        <translation>Save</translation>
    </message>
</context>
</TS>
