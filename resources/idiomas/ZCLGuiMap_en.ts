<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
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
<context>
    <name>PaginaInicio</name>
    <message>
        <source>Conectar con un servidor...</source>
        <translation>Connect to a server...</translation>
    </message>
    <message>
        <source>Abrir</source>
        <translation>Open</translation>
    </message>
</context>
<context>
    <name>QObject</name>
    <message>
        <source>Crear %1</source>
        <translation>Create %1</translation>
    </message>
    <message>
        <source>Modificar %1 %2</source>
        <translation>Modify %1 %2</translation>
    </message>
    <message>
        <source>Borrar %1 %2</source>
        <translation>Delete %1 %2</translation>
    </message>
    <message>
        <source>Pegar en %1 %2</source>
        <translation>Paste into %1 %2</translation>
    </message>
    <message>
        <source>Orden físico en %1 %2</source>
        <translation>Physical order in %1 %2</translation>
    </message>
    <message>
        <source>Crear objeto(s) en %1</source>
        <translation>Create object(s) in %1</translation>
    </message>
    <message>
        <source>Borrar objeto(s) de %1</source>
        <translation>Delete object(s) from %1</translation>
    </message>
    <message>
        <source>Mover objeto de %1</source>
        <translation>Move object of %1</translation>
    </message>
    <message>
        <source>Modificar carpeta de %1</source>
        <translation>Modify folder of %1</translation>
    </message>
    <message>
        <source>Mover carpeta de %1</source>
        <translation>Move folder of %1</translation>
    </message>
    <message>
        <source>Cortar en %1</source>
        <translation>Cut in %1</translation>
    </message>
    <message>
        <source>Pegar en %1</source>
        <translation>Paste into %1</translation>
    </message>
    <message>
        <source>Cambiar contraseña</source>
        <translation>Change password</translation>
    </message>
    <message>
        <source>&lt;qt&gt;Introducir la nueva contraseña&lt;/qt&gt;</source>
        <translation>&lt;qt&gt;Enter the new password&lt;/qt&gt;</translation>
    </message>
    <message>
        <source>Cambio de contraseña cancelado</source>
        <translation>Password change cancelled</translation>
    </message>
    <message>
        <source>No se ha podido modificar la contraseña, verifique que cumple las políticas de seguridad establecidas</source>
        <translation>The password could not be changed. Check that it meets the security rules</translation>
    </message>
    <message>
        <source>Se ha perdido la conexión con el servidor y no se sabe si la contraseña ha cambiado. La próxima vez pruebe primero con la nueva.</source>
        <translation>The connection to the server was lost, and it is not known whether the password has changed. Next time try the new one first.</translation>
    </message>
    <message>
        <source>No se ha podido modificar la contraseña, verifique que introduce la contraseña actual correcta</source>
        <translation>The password could not be changed. Check that you have entered the current one correctly</translation>
    </message>
    <message>
        <source>La contraseña ha sido modificada</source>
        <translation>The password has been changed</translation>
    </message>
    <message>
        <source>Conexión con servidor</source>
        <translation>Connection to server</translation>
    </message>
    <message>
        <source>. Encontrados errores TLS/SSL</source>
        <translation>. TLS/SSL errors found</translation>
    </message>
    <message>
        <source>. &lt;a href=&quot;%1&quot;&gt;Encontrados errores TLS/SSL&lt;/a&gt;</source>
        <translation>. &lt;a href=&quot;%1&quot;&gt;TLS/SSL errors found&lt;/a&gt;</translation>
    </message>
    <message>
        <source>Ya está conectado al servidor %1</source>
        <translation>You are already connected to the server %1</translation>
    </message>
    <message>
        <source>Esta versión está anticuada. Actualiza a la nueva versión</source>
        <translation>This version is out of date. Update to the new version</translation>
    </message>
    <message>
        <source>Estás usando una versión diferente de la del servidor</source>
        <translation>Your version is not the same as the server&apos;s</translation>
    </message>
    <message>
        <source>Bloqueo de contraseña. Espere y reintente</source>
        <translation>The password is locked. Wait and try again</translation>
    </message>
    <message>
        <source>Usuario/contraseña incorrectos</source>
        <translation>Wrong user or password</translation>
    </message>
</context>
<context>
    <name>StockAction</name>
    <message>
        <source>Alta de ficha</source>
        <translation>New record</translation>
    </message>
    <message>
        <source>Modificación de ficha</source>
        <translation>Modify record</translation>
    </message>
    <message>
        <source>Baja de ficha</source>
        <translation>Delete record</translation>
    </message>
    <message>
        <source>Invertir</source>
        <translation>Invert</translation>
    </message>
    <message>
        <source>Filtrar</source>
        <translation>Filter</translation>
    </message>
    <message>
        <source>Ordenar</source>
        <translation>Sort</translation>
    </message>
    <message>
        <source>Partir</source>
        <translation>Split</translation>
    </message>
    <message>
        <source>Multipartir</source>
        <translation>Split into many</translation>
    </message>
    <message>
        <source>Quitar de la lista el seleccionado</source>
        <translation>Remove the selected one from the list</translation>
    </message>
    <message>
        <source>Campos duplicados</source>
        <translation>Duplicate fields</translation>
    </message>
    <message>
        <source>Modificar campo</source>
        <translation>Modify field</translation>
    </message>
    <message>
        <source>Modificar campo condicionado</source>
        <translation>Modify field conditionally</translation>
    </message>
    <message>
        <source>Generar vista con los seleccionados</source>
        <translation>New view with the selected ones</translation>
    </message>
    <message>
        <source>Maestros</source>
        <translation>Masters</translation>
    </message>
    <message>
        <source>Plurales</source>
        <translation>Plurals</translation>
    </message>
    <message>
        <source>Plurales de todos</source>
        <translation>Plurals of all</translation>
    </message>
    <message>
        <source>TAB</source>
        <translation>TAB</translation>
    </message>
    <message>
        <source>MDI</source>
        <translation>MDI</translation>
    </message>
    <message>
        <source>SDI</source>
        <translation>SDI</translation>
    </message>
    <message>
        <source>Cascada</source>
        <translation>Cascade</translation>
    </message>
    <message>
        <source>Mosaico</source>
        <translation>Tile</translation>
    </message>
    <message>
        <source>Siguiente</source>
        <translation>Next</translation>
    </message>
    <message>
        <source>Anterior</source>
        <translation>Previous</translation>
    </message>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>Cerrar todas</source>
        <translation>Close all</translation>
    </message>
    <message>
        <source>Pantalla completa</source>
        <translation>Full screen</translation>
    </message>
    <message>
        <source>Generar vista con otro visor</source>
        <translation>New view with another viewer</translation>
    </message>
</context>
<context>
    <name>ZCAbrirSolucionDlg</name>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>ZCApplicationMap</name>
    <message>
        <source>El servidor no tiene ninguna aplicación con ese nombre para este usuario</source>
        <translation>The server has no application of that name for this user</translation>
    </message>
    <message>
        <source>El servidor ha rechazado la conexión (%1)</source>
        <translation>The server has refused the connection (%1)</translation>
    </message>
    <message>
        <source>Error</source>
        <translation>Error</translation>
    </message>
    <message>
        <source>Conexión con servidor</source>
        <translation>Connection to server</translation>
    </message>
    <message>
        <source>Dirección zatp incorrecta</source>
        <translation>Wrong zatp address</translation>
    </message>
    <message>
        <source>Usuario/contraseña incorrectos</source>
        <translation>Wrong user or password</translation>
    </message>
    <message>
        <source>Ya está conectado al servidor %1</source>
        <translation>You are already connected to the server %1</translation>
    </message>
    <message>
        <source>Esta versión está anticuada. Actualiza a la nueva versión</source>
        <translation>This version is out of date. Update to the new version</translation>
    </message>
    <message>
        <source>Estás usando una versión diferente de la del servidor</source>
        <translation>Your version is not the same as the server&apos;s</translation>
    </message>
    <message>
        <source>Bloqueo de contraseña. Espere y reintente</source>
        <translation>The password is locked. Wait and try again</translation>
    </message>
</context>
<context>
    <name>ZCCalculadoraWidget</name>
    <message>
        <source>&lt;--</source>
        <translation>&lt;--</translation>
    </message>
    <message>
        <source>Borrar</source>
        <translation>Clear</translation>
    </message>
    <message>
        <source>Borrar todo</source>
        <translation>Clear all</translation>
    </message>
    <message>
        <source>MC</source>
        <translation>MC</translation>
    </message>
    <message>
        <source>MR</source>
        <translation>MR</translation>
    </message>
    <message>
        <source>MS</source>
        <translation>MS</translation>
    </message>
    <message>
        <source>M+</source>
        <translation>M+</translation>
    </message>
    <message>
        <source>÷</source>
        <translation>÷</translation>
    </message>
    <message>
        <source>×</source>
        <translation>×</translation>
    </message>
    <message>
        <source>-</source>
        <translation>-</translation>
    </message>
    <message>
        <source>+</source>
        <translation>+</translation>
    </message>
    <message>
        <source>Raíz</source>
        <translation>Root</translation>
    </message>
    <message>
        <source>%</source>
        <translation>%</translation>
    </message>
    <message>
        <source>1/x</source>
        <translation>1/x</translation>
    </message>
    <message>
        <source>=</source>
        <translation>=</translation>
    </message>
    <message>
        <source>####</source>
        <translation>####</translation>
    </message>
    <message>
        <source>±</source>
        <translation>±</translation>
    </message>
    <message>
        <source>x²</source>
        <translation>x²</translation>
    </message>
</context>
<context>
    <name>ZCCambiarPasswordDlg</name>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Actual</source>
        <translation>Current</translation>
    </message>
    <message>
        <source>Nueva</source>
        <translation>New</translation>
    </message>
    <message>
        <source>Repetir</source>
        <translation>Repeat</translation>
    </message>
    <message>
        <source>La contraseña nueva es idéntica a la actual</source>
        <translation>The new password is the same as the current one</translation>
    </message>
    <message>
        <source>Error de confirmación de nueva contraseña.

En &quot;Repetir contraseña&quot; debe introducir lo mismo que en &quot;Nueva contraseña&quot;</source>
        <translation>The new password has not been confirmed.

In &quot;Repeat&quot; you have to enter the same as in &quot;New&quot;</translation>
    </message>
    <message>
        <source>Usuario</source>
        <translation>User</translation>
    </message>
</context>
<context>
    <name>ZCCamposTreeModel</name>
    <message>
        <source>.Ninguno</source>
        <translation>.None</translation>
    </message>
</context>
<context>
    <name>ZCControlesTreeDlg</name>
    <message>
        <source>Controles</source>
        <translation>Controls</translation>
    </message>
</context>
<context>
    <name>ZCDirSitioModel</name>
    <message>
        <source>Proyecto</source>
        <translation>Project</translation>
    </message>
    <message>
        <source>Versión</source>
        <translation>Version</translation>
    </message>
    <message>
        <source>Fecha / Hora</source>
        <translation>Date / Time</translation>
    </message>
    <message>
        <source>Historia</source>
        <translation>History</translation>
    </message>
</context>
<context>
    <name>ZCDlgAcercaDe</name>
    <message>
        <source>Acerca de Zintra %1</source>
        <translation>About Zintra %1</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Créditos</source>
        <translation>Credits</translation>
    </message>
    <message>
        <source>Encriptación: %1&lt;br/&gt;Protocolo: %2&lt;br/&gt;Bits soportados: %3&lt;br/&gt;Bits usados: %4&lt;br/&gt;</source>
        <translation>Cipher: %1&lt;br/&gt;Protocol: %2&lt;br/&gt;Supported bits: %3&lt;br/&gt;Used bits: %4&lt;br/&gt;</translation>
    </message>
    <message>
        <source>La cadena de certificados del host puede no ser de plena confianza:</source>
        <translation>The certificate chain of the host may not be fully trustworthy:</translation>
    </message>
    <message>
        <source>La cadena de certificados del host con la huella digital SHA1 %1 puede no ser de plena confianza:</source>
        <translation>The certificate chain of the host with the SHA1 fingerprint %1 may not be fully trustworthy:</translation>
    </message>
    <message>
        <source>Parámetros TLS/SSL:&lt;br/&gt;</source>
        <translation>TLS/SSL parameters:&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Huella digital (SHA1): %1&lt;br/&gt;</source>
        <translation>Fingerprint (SHA1): %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Fecha de vigencia: %1&lt;br/&gt;</source>
        <translation>Valid from: %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Fecha de caducidad: %1&lt;br/&gt;</source>
        <translation>Valid until: %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Emisor: %1&lt;br/&gt;</source>
        <translation>Issuer: %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Sujeto: %1&lt;br/&gt;</source>
        <translation>Subject: %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Huella digital (MD5): %1&lt;br/&gt;</source>
        <translation>Fingerprint (MD5): %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Huella digital (SHA256): %1&lt;br/&gt;</source>
        <translation>Fingerprint (SHA256): %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Version: %1&lt;br/&gt;</source>
        <translation>Version: %1&lt;br/&gt;</translation>
    </message>
    <message>
        <source>Certificado TLS/SSL:&lt;br/&gt;&lt;b&gt;%7&lt;/b&gt;</source>
        <translation>TLS/SSL certificate:&lt;br/&gt;&lt;b&gt;%7&lt;/b&gt;</translation>
    </message>
    <message>
        <source>&lt;body bgcolor=#EFEFEF&gt;&lt;font color=&apos;#606060&apos;&gt; Información del sistema:&lt;br&gt; Versión de Zintra: &lt;b&gt;%1&lt;/b&gt;&lt;br&gt; Versión de Qt: &lt;b&gt;%2&lt;/b&gt;&lt;br&gt; Sistema operativo: &lt;b&gt;%3&lt;/b&gt;&lt;br&gt; Arquitectura Zintra: &lt;b&gt;%4 bits&lt;/b&gt;&lt;br&gt; Memoria total del sistema: &lt;b&gt;%5 Mb&lt;/b&gt;&lt;br&gt; Porcentaje memoria ocupada: &lt;b&gt;%6%&lt;/b&gt;&lt;br&gt;%7&lt;/font&gt;&lt;/body&gt;</source>
        <translation>&lt;body bgcolor=#EFEFEF&gt;&lt;font color=&apos;#606060&apos;&gt; System information:&lt;br&gt; Zintra version: &lt;b&gt;%1&lt;/b&gt;&lt;br&gt; Qt version: &lt;b&gt;%2&lt;/b&gt;&lt;br&gt; Operating system: &lt;b&gt;%3&lt;/b&gt;&lt;br&gt; Zintra architecture: &lt;b&gt;%4 bits&lt;/b&gt;&lt;br&gt; Total system memory: &lt;b&gt;%5 Mb&lt;/b&gt;&lt;br&gt; Memory in use: &lt;b&gt;%6%&lt;/b&gt;&lt;br&gt;%7&lt;/font&gt;&lt;/body&gt;</translation>
    </message>
    <message>
        <source>© %1 Zintra</source>
        <translation>© %1 Zintra</translation>
    </message>
</context>
<context>
    <name>ZCDlgCamposTree</name>
    <message>
        <source>Invertir orden</source>
        <translation>Reverse order</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>ZCDlgColor</name>
    <message>
        <source>Elección de color</source>
        <translation>Choose colour</translation>
    </message>
    <message>
        <source>Paleta del sistema (colores activos)</source>
        <translation>System palette (active colours)</translation>
    </message>
    <message>
        <source>Paleta del sistema (colores inactivos)</source>
        <translation>System palette (inactive colours)</translation>
    </message>
    <message>
        <source>Paleta del sistema (colores deshabilitados)</source>
        <translation>System palette (disabled colours)</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Modo</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>RGB</source>
        <translation>RGB</translation>
    </message>
    <message>
        <source>Paletas</source>
        <translation>Palettes</translation>
    </message>
    <message>
        <source>Rojo:</source>
        <translation>Red:</translation>
    </message>
    <message>
        <source>Verde:</source>
        <translation>Green:</translation>
    </message>
    <message>
        <source>Azul:</source>
        <translation>Blue:</translation>
    </message>
    <message>
        <source>Sistema</source>
        <translation>System</translation>
    </message>
    <message>
        <source>Otros...</source>
        <translation>Others...</translation>
    </message>
    <message>
        <source>Típicos</source>
        <translation>Basic</translation>
    </message>
    <message>
        <source>Personalizados</source>
        <translation>Custom</translation>
    </message>
    <message>
        <source>Añadir color</source>
        <translation>Add colour</translation>
    </message>
    <message>
        <source>Eliminar color</source>
        <translation>Remove colour</translation>
    </message>
    <message>
        <source>Paleta:</source>
        <translation>Palette:</translation>
    </message>
    <message>
        <source>Colores:</source>
        <translation>Colours:</translation>
    </message>
</context>
<context>
    <name>ZCDlgColorPopup</name>
    <message>
        <source>Personalizados:</source>
        <translation>Custom:</translation>
    </message>
    <message>
        <source>Típicos:</source>
        <translation>Basic:</translation>
    </message>
    <message>
        <source>Otros</source>
        <translation>Others</translation>
    </message>
</context>
<context>
    <name>ZCDlgConfigSerialPort</name>
    <message>
        <source>Configuración de: %1</source>
        <translation>Settings of: %1</translation>
    </message>
    <message>
        <source>Puerto:</source>
        <translation>Port:</translation>
    </message>
    <message>
        <source>Baudios:</source>
        <translation>Baud:</translation>
    </message>
    <message>
        <source>DataBits:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Paridad:</source>
        <translation>Parity:</translation>
    </message>
    <message>
        <source>StopBits:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FlowControl:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Timeout(segs):</source>
        <translation>Timeout (secs):</translation>
    </message>
    <message>
        <source>Test...</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>ZCDlgCreditos</name>
    <message>
        <source>Créditos de %1</source>
        <translation>Credits of %1</translation>
    </message>
    <message>
        <source>Acerca de Zintra %1</source>
        <translation>About Zintra %1</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
</context>
<context>
    <name>ZCDlgFormula</name>
    <message>
        <source>Asistente para la edición de fórmulas</source>
        <translation>Formula wizard</translation>
    </message>
</context>
<context>
    <name>ZCDlgProyectoCarpetaPropiedades</name>
    <message>
        <source>Propiedades de carpeta</source>
        <translation>Folder properties</translation>
    </message>
    <message>
        <source>&amp;Quitar color</source>
        <translation>&amp;Remove colour</translation>
    </message>
    <message>
        <source>Nombre de la carpeta</source>
        <translation>Folder name</translation>
    </message>
    <message>
        <source>Selección de color del texto</source>
        <translation>Choose text colour</translation>
    </message>
    <message>
        <source>Icono de la carpeta</source>
        <translation>Folder icon</translation>
    </message>
</context>
<context>
    <name>ZCDlgServerConnect</name>
    <message>
        <source>Conexión a servidor</source>
        <translation>Connect to server</translation>
    </message>
    <message>
        <source>Conectando...</source>
        <translation>Connecting...</translation>
    </message>
    <message>
        <source>Conectado</source>
        <translation>Connected</translation>
    </message>
    <message>
        <source>Error: %1</source>
        <translation>Error: %1</translation>
    </message>
    <message>
        <source>Encontrados errores TLS/SSL en la conexión con %1:&lt;ul&gt;</source>
        <translation>TLS/SSL errors found in the connection to %1:&lt;ul&gt;</translation>
    </message>
    <message>
        <source>&lt;/ul&gt;¿Desea añadir una excepción de seguridad para el servidor %1?</source>
        <translation>&lt;/ul&gt;Do you want to add a security exception for the server %1?</translation>
    </message>
    <message>
        <source>Errores TLS/SSL</source>
        <translation>TLS/SSL errors</translation>
    </message>
    <message>
        <source>Conectar</source>
        <translation>Connect</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Servidor:</source>
        <translation>Server:</translation>
    </message>
    <message>
        <source>Usuario:</source>
        <translation>User:</translation>
    </message>
    <message>
        <source>Contraseña:</source>
        <translation>Password:</translation>
    </message>
</context>
<context>
    <name>ZCDlgSubObjetos</name>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>ZCDlgTestSerialPort</name>
    <message>
        <source>Enviar</source>
        <translation>Send</translation>
    </message>
    <message>
        <source>Recibido</source>
        <translation>Received</translation>
    </message>
    <message>
        <source>Codecs:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>Dispositivo: %1</source>
        <translation>Device: %1</translation>
    </message>
    <message>
        <source>Puerto abierto: %1</source>
        <translation>Open port: %1</translation>
    </message>
    <message>
        <source>No se ha podido abrir el dispositivo serie: %1</source>
        <translation>The serial device could not be opened: %1</translation>
    </message>
    <message>
        <source>Error</source>
        <translation>Error</translation>
    </message>
</context>
<context>
    <name>ZCDosDirModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Directorio</source>
        <translation>Directory</translation>
    </message>
    <message>
        <source>Tamaño</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>Fecha modificación</source>
        <translation>Date modified</translation>
    </message>
</context>
<context>
    <name>ZCDosDirSelectDlg</name>
    <message>
        <source>Crear directorio</source>
        <translation>Create directory</translation>
    </message>
    <message>
        <source>Nuevo directorio</source>
        <translation>New directory</translation>
    </message>
    <message>
        <source>Escriba el nombre del directorio que desea crear en &apos;%1&apos;</source>
        <translation>Enter the name of the directory to be created in &apos;%1&apos;</translation>
    </message>
    <message>
        <source>Nueva carpeta</source>
        <translation>New folder</translation>
    </message>
</context>
<context>
    <name>ZCEditBrowserRefFont</name>
    <message>
        <source>Sistema</source>
        <translation>System</translation>
    </message>
    <message>
        <source>Personalizada...</source>
        <translation>Custom...</translation>
    </message>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Negrita</source>
        <translation>Bold</translation>
    </message>
    <message>
        <source>Cursiva</source>
        <translation>Italic</translation>
    </message>
    <message>
        <source>Negrita cursiva</source>
        <translation>Bold italic</translation>
    </message>
    <message>
        <source>Tachado</source>
        <translation>Strikethrough</translation>
    </message>
    <message>
        <source>Subrayado</source>
        <translation>Underline</translation>
    </message>
    <message>
        <source>Tamaño normal</source>
        <translation>Normal size</translation>
    </message>
    <message>
        <source>Ctrl+0</source>
        <translation>Ctrl+0</translation>
    </message>
    <message>
        <source>Aumentar tamaño</source>
        <translation>Increase size</translation>
    </message>
    <message>
        <source>Reducir tamaño</source>
        <translation>Decrease size</translation>
    </message>
</context>
<context>
    <name>ZCEditFormula</name>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>No se encontraron errores</source>
        <translation>No errors were found</translation>
    </message>
    <message>
        <source>Resultado = %1</source>
        <translation>Result = %1</translation>
    </message>
    <message>
        <source>Operadores</source>
        <translation>Operators</translation>
    </message>
    <message>
        <source>Funciones estándar</source>
        <translation>Standard functions</translation>
    </message>
    <message>
        <source>Funciones de dll</source>
        <translation>Library functions</translation>
    </message>
    <message>
        <source>Funciones de proceso</source>
        <translation>Process functions</translation>
    </message>
    <message>
        <source>Campos</source>
        <translation>Fields</translation>
    </message>
    <message>
        <source>Constantes</source>
        <translation>Constants</translation>
    </message>
    <message>
        <source>Variables globales</source>
        <translation>Global variables</translation>
    </message>
    <message>
        <source>Variables locales</source>
        <translation>Local variables</translation>
    </message>
    <message>
        <source>Variables sistema</source>
        <translation>System variables</translation>
    </message>
    <message>
        <source>Símbolo</source>
        <translation>Symbol</translation>
    </message>
    <message>
        <source>Descripción</source>
        <translation>Description</translation>
    </message>
    <message>
        <source>Vista lineal</source>
        <translation>Flat view</translation>
    </message>
    <message>
        <source>Vista Agrupada</source>
        <translation>Grouped view</translation>
    </message>
    <message>
        <source>Cor&amp;tar</source>
        <translation>Cu&amp;t</translation>
    </message>
    <message>
        <source>Mueve al portapapeles el elemento seleccionado</source>
        <translation>Moves the selected item to the clipboard</translation>
    </message>
    <message>
        <source>&amp;Copiar</source>
        <translation>&amp;Copy</translation>
    </message>
    <message>
        <source>Copia al portapapeles el elemento seleccionado</source>
        <translation>Copies the selected item to the clipboard</translation>
    </message>
    <message>
        <source>&amp;Pegar</source>
        <translation>&amp;Paste</translation>
    </message>
    <message>
        <source>Inserta el contenido del portapapeles</source>
        <translation>Inserts what is on the clipboard</translation>
    </message>
    <message>
        <source>&amp;Deshacer cambios</source>
        <translation>&amp;Undo changes</translation>
    </message>
    <message>
        <source>Deshacer escritura</source>
        <translation>Undo typing</translation>
    </message>
    <message>
        <source>&amp;Rehacer cambios</source>
        <translation>&amp;Redo changes</translation>
    </message>
    <message>
        <source>Rehacer escritura</source>
        <translation>Redo typing</translation>
    </message>
    <message>
        <source>&amp;Verificar</source>
        <translation>&amp;Check</translation>
    </message>
    <message>
        <source>F9</source>
        <translation>F9</translation>
    </message>
    <message>
        <source>&amp;Ayuda</source>
        <translation>&amp;Help</translation>
    </message>
    <message>
        <source>Toolbar herramientas</source>
        <translation>Tools toolbar</translation>
    </message>
    <message>
        <source>Toolbar edicion</source>
        <translation>Edit toolbar</translation>
    </message>
    <message>
        <source>Toolbar principal</source>
        <translation>Main toolbar</translation>
    </message>
    <message>
        <source>&amp;Fórmula</source>
        <translation>&amp;Formula</translation>
    </message>
    <message>
        <source>&amp;Edición</source>
        <translation>&amp;Edit</translation>
    </message>
    <message>
        <source>&amp;Ver</source>
        <translation>&amp;View</translation>
    </message>
    <message>
        <source>Herramientas</source>
        <translation>Tools</translation>
    </message>
    <message>
        <source>%1 (%2)</source>
        <translation>%1 (%2)</translation>
    </message>
</context>
<context>
    <name>ZCEditFormulaIdentificadorList</name>
    <message>
        <source>Identificador</source>
        <translation>Identifier</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
</context>
<context>
    <name>ZCEditIdiomasModel</name>
    <message>
        <source>Idioma</source>
        <translation>Language</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>%1, %2</source>
        <translation>%1, %2</translation>
    </message>
</context>
<context>
    <name>ZCEditorFormulasDlg</name>
    <message>
        <source>Suma</source>
        <translation>Addition</translation>
    </message>
    <message>
        <source>Resta</source>
        <translation>Subtraction</translation>
    </message>
    <message>
        <source>Multiplicación</source>
        <translation>Multiplication</translation>
    </message>
    <message>
        <source>División</source>
        <translation>Division</translation>
    </message>
    <message>
        <source>Resto o módulo</source>
        <translation>Remainder or modulo</translation>
    </message>
    <message>
        <source>Incremento</source>
        <translation>Increment</translation>
    </message>
    <message>
        <source>Decremento</source>
        <translation>Decrement</translation>
    </message>
    <message>
        <source>Asignación</source>
        <translation>Assignment</translation>
    </message>
    <message>
        <source>Asignación y suma</source>
        <translation>Add and assign</translation>
    </message>
    <message>
        <source>Asignación y resta</source>
        <translation>Subtract and assign</translation>
    </message>
    <message>
        <source>Asignación y multiplicación</source>
        <translation>Multiply and assign</translation>
    </message>
    <message>
        <source>Asignación y división</source>
        <translation>Divide and assign</translation>
    </message>
    <message>
        <source>Asignación y módulo</source>
        <translation>Modulo and assign</translation>
    </message>
    <message>
        <source>Igual a</source>
        <translation>Equal to</translation>
    </message>
    <message>
        <source>No es igual a</source>
        <translation>Not equal to</translation>
    </message>
    <message>
        <source>Mayor que</source>
        <translation>Greater than</translation>
    </message>
    <message>
        <source>Menor que</source>
        <translation>Less than</translation>
    </message>
    <message>
        <source>Mayor o igual que</source>
        <translation>Greater than or equal to</translation>
    </message>
    <message>
        <source>Menor o igual que</source>
        <translation>Less than or equal to</translation>
    </message>
    <message>
        <source>Y lógico</source>
        <translation>Logical AND</translation>
    </message>
    <message>
        <source>O lógico</source>
        <translation>Logical OR</translation>
    </message>
    <message>
        <source>NO lógico</source>
        <translation>Logical NOT</translation>
    </message>
    <message>
        <source>Editor de fórmulas</source>
        <translation>Formula editor</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Operadores</source>
        <translation>Operators</translation>
    </message>
    <message>
        <source>Funciones estándar</source>
        <translation>Standard functions</translation>
    </message>
    <message>
        <source>Campos</source>
        <translation>Fields</translation>
    </message>
    <message>
        <source>Variables sistema</source>
        <translation>System variables</translation>
    </message>
    <message>
        <source>&amp;Verificar</source>
        <translation>&amp;Check</translation>
    </message>
    <message>
        <source>No se encontraron errores</source>
        <translation>No errors found</translation>
    </message>
    <message>
        <source>Funciones de dll</source>
        <translation>Library functions</translation>
    </message>
    <message>
        <source>Funciones de proceso</source>
        <translation>Process functions</translation>
    </message>
    <message>
        <source>Constantes</source>
        <translation>Constants</translation>
    </message>
    <message>
        <source>Variables globales</source>
        <translation>Global variables</translation>
    </message>
    <message>
        <source>Variables locales</source>
        <translation>Local variables</translation>
    </message>
    <message>
        <source>Importar otro JavaScript</source>
        <translation>Import another JavaScript</translation>
    </message>
    <message>
        <source>Cor&amp;tar</source>
        <translation>Cu&amp;t</translation>
    </message>
    <message>
        <source>Mueve al portapapeles el elemento seleccionado</source>
        <translation>Moves the selected item to the clipboard</translation>
    </message>
    <message>
        <source>&amp;Copiar</source>
        <translation>&amp;Copy</translation>
    </message>
    <message>
        <source>Copia al portapapeles el elemento seleccionado</source>
        <translation>Copies the selected item to the clipboard</translation>
    </message>
    <message>
        <source>&amp;Pegar</source>
        <translation>&amp;Paste</translation>
    </message>
    <message>
        <source>Inserta el contenido del portapapeles</source>
        <translation>Inserts what is on the clipboard</translation>
    </message>
    <message>
        <source>&amp;Deshacer cambios</source>
        <translation>&amp;Undo changes</translation>
    </message>
    <message>
        <source>Deshacer escritura</source>
        <translation>Undo typing</translation>
    </message>
    <message>
        <source>&amp;Rehacer cambios</source>
        <translation>&amp;Redo changes</translation>
    </message>
    <message>
        <source>Rehacer escritura</source>
        <translation>Redo typing</translation>
    </message>
    <message>
        <source>Resultado = %1</source>
        <translation>Result = %1</translation>
    </message>
</context>
<context>
    <name>ZCEsperaServidor</name>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Esperando a %1</source>
        <translation>Waiting for %1</translation>
    </message>
</context>
<context>
    <name>ZCEsquemaScene</name>
    <message>
        <source>%1 de un %2</source>
        <translation>%1 of a %2</translation>
    </message>
    <message>
        <source>%1 es un histórico: no tiene registros a los que apuntar</source>
        <translation>%1 is a history: it has no records to point to</translation>
    </message>
    <message>
        <source>Crear enlace plural</source>
        <translation>Create plural link</translation>
    </message>
    <message>
        <source>Crear enlace singular</source>
        <translation>Create singular link</translation>
    </message>
    <message>
        <source>Enlace cancelado</source>
        <translation>Link cancelled</translation>
    </message>
    <message>
        <source>Enlace entre tablas</source>
        <translation>Link between tables</translation>
    </message>
    <message>
        <source>Ha de soltar sobre un nodo tabla</source>
        <translation>Let go over the node of a table</translation>
    </message>
    <message>
        <source>Modificar texto</source>
        <translation>Change text</translation>
    </message>
    <message>
        <source>Mover item</source>
        <translation>Move item</translation>
    </message>
    <message>
        <source>¿Confirma el auto-enlace de %1?</source>
        <translation>Link %1 to itself?</translation>
    </message>
</context>
<context>
    <name>ZCEstibadorModel</name>
    <message>
        <source>Proyecto</source>
        <translation>Project</translation>
    </message>
    <message>
        <source>Versión</source>
        <translation>Version</translation>
    </message>
    <message>
        <source>Solución</source>
        <translation>Solution</translation>
    </message>
    <message>
        <source>Usuario</source>
        <translation>User</translation>
    </message>
</context>
<context>
    <name>ZCFormulaIdentificadorListDlg</name>
    <message>
        <source>Identificador</source>
        <translation>Identifier</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
</context>
<context>
    <name>ZCFormulaListDlg</name>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
</context>
<context>
    <name>ZCFuncionesDllModel</name>
    <message>
        <source>ID</source>
        <translation>ID</translation>
    </message>
</context>
<context>
    <name>ZCFuncionesModel</name>
    <message>
        <source>Función</source>
        <translation>Function</translation>
    </message>
    <message>
        <source>Descripción-</source>
        <translation>Description</translation>
    </message>
</context>
<context>
    <name>ZCImageEditor</name>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Importar imagen</source>
        <translation>Import picture</translation>
    </message>
    <message>
        <source>Ctrl+Shift+I</source>
        <translation>Ctrl+Shift+I</translation>
    </message>
    <message>
        <source>Exportar imagen</source>
        <translation>Export picture</translation>
    </message>
    <message>
        <source>Ctrl+Shift+E</source>
        <translation>Ctrl+Shift+E</translation>
    </message>
    <message>
        <source>Espejo horizontal</source>
        <translation>Flip horizontally</translation>
    </message>
    <message>
        <source>Espejo vertical</source>
        <translation>Flip vertically</translation>
    </message>
    <message>
        <source>Girar 90 izquierda</source>
        <translation>Rotate 90 left</translation>
    </message>
    <message>
        <source>Girar 90 &amp;derecha</source>
        <translation>Rotate 90 &amp;right</translation>
    </message>
    <message>
        <source>Cor&amp;tar</source>
        <translation>Cu&amp;t</translation>
    </message>
    <message>
        <source>&amp;Copiar</source>
        <translation>&amp;Copy</translation>
    </message>
    <message>
        <source>&amp;Pegar</source>
        <translation>&amp;Paste</translation>
    </message>
    <message>
        <source>No se ha podido importar la imagen</source>
        <translation>The picture could not be imported</translation>
    </message>
    <message>
        <source>*.%1</source>
        <translation>*.%1</translation>
    </message>
    <message>
        <source>Imágenes</source>
        <translation>Pictures</translation>
    </message>
    <message>
        <source>Atención</source>
        <translation>Attention</translation>
    </message>
    <message>
        <source>No se ha podido exportar la imagen</source>
        <translation>The picture could not be exported</translation>
    </message>
</context>
<context>
    <name>ZCImageEditorDlg</name>
    <message>
        <source>Editor de imágenes</source>
        <translation>Picture editor</translation>
    </message>
</context>
<context>
    <name>ZCInspectorDibujosModel</name>
    <message>
        <source>Tamaño: %1x%2</source>
        <translation>Size: %1x%2</translation>
    </message>
    <message>
        <source>
Formato: %1</source>
        <translation>
Format: %1</translation>
    </message>
</context>
<context>
    <name>ZCInspectorErroresModel</name>
    <message>
        <source>Origen</source>
        <translation>Origin</translation>
    </message>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>No se han encontrado errores</source>
        <translation>No errors found</translation>
    </message>
    <message>
        <source>Refrescar para buscar errores</source>
        <translation>Refresh to look for errors</translation>
    </message>
</context>
<context>
    <name>ZCMailDlg</name>
    <message>
        <source>Mensajes y alertas</source>
        <translation>Messages and alerts</translation>
    </message>
    <message>
        <source>Recibidos</source>
        <translation>Received</translation>
    </message>
    <message>
        <source>Leídos</source>
        <translation>Read</translation>
    </message>
    <message>
        <source>Pendientes</source>
        <translation>Pending</translation>
    </message>
    <message>
        <source>Enviados</source>
        <translation>Sent</translation>
    </message>
    <message>
        <source>Nuevo mensaje</source>
        <translation>New message</translation>
    </message>
    <message>
        <source>Responder</source>
        <translation>Reply</translation>
    </message>
    <message>
        <source>Salir de mensajes</source>
        <translation>Leave messages</translation>
    </message>
</context>
<context>
    <name>ZCMailEditDlg</name>
    <message>
        <source>Mensaje / Alerta</source>
        <translation>Message / Alert</translation>
    </message>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Atención</source>
        <translation>Attention</translation>
    </message>
    <message>
        <source>Alerta</source>
        <translation>Alert</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Remitente:</source>
        <translation>Sender:</translation>
    </message>
    <message>
        <source>Destinatario:</source>
        <translation>Recipient:</translation>
    </message>
    <message>
        <source>Asunto:</source>
        <translation>Subject:</translation>
    </message>
    <message>
        <source>Mensaje:</source>
        <translation>Message:</translation>
    </message>
</context>
<context>
    <name>ZCMailModel</name>
    <message>
        <source>Remitente</source>
        <translation>Sender</translation>
    </message>
    <message>
        <source>Destinatario</source>
        <translation>Recipient</translation>
    </message>
    <message>
        <source>Asunto</source>
        <translation>Subject</translation>
    </message>
    <message>
        <source>Mensaje</source>
        <translation>Message</translation>
    </message>
    <message>
        <source>Fecha/Hora</source>
        <translation>Date/Time</translation>
    </message>
</context>
<context>
    <name>ZCMainWindowDevelop</name>
    <message>
        <source>&amp;Archivo</source>
        <translation>&amp;File</translation>
    </message>
    <message>
        <source>&amp;Proyecto</source>
        <translation>&amp;Project</translation>
    </message>
    <message>
        <source>Conectar con un servidor...</source>
        <translation>Connect to a server...</translation>
    </message>
    <message>
        <source>Guardar</source>
        <translation>Save</translation>
    </message>
    <message>
        <source>Guardar todo</source>
        <translation>Save all</translation>
    </message>
    <message>
        <source>Cerrar solución</source>
        <translation>Close solution</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
    <message>
        <source>Editar</source>
        <translation>Edit</translation>
    </message>
    <message>
        <source>Dejar de editar</source>
        <translation>Stop editing</translation>
    </message>
    <message>
        <source>Instalar la solución</source>
        <translation>Install the solution</translation>
    </message>
    <message>
        <source>Principal</source>
        <translation>Main</translation>
    </message>
    <message>
        <source>&amp;Edición</source>
        <translation>&amp;Edit</translation>
    </message>
    <message>
        <source>Deshacer</source>
        <translation>Undo</translation>
    </message>
    <message>
        <source>Rehacer</source>
        <translation>Redo</translation>
    </message>
    <message>
        <source>Buscar errores</source>
        <translation>Look for errors</translation>
    </message>
    <message>
        <source>Proyectos</source>
        <translation>Projects</translation>
    </message>
    <message>
        <source>Objetos</source>
        <translation>Objects</translation>
    </message>
    <message>
        <source>Propiedades</source>
        <translation>Properties</translation>
    </message>
    <message>
        <source>Mensajes</source>
        <translation>Messages</translation>
    </message>
    <message>
        <source>Errores</source>
        <translation>Errors</translation>
    </message>
    <message>
        <source>Qué usa</source>
        <translation>What it uses</translation>
    </message>
    <message>
        <source>Dónde se usa</source>
        <translation>Where it is used</translation>
    </message>
    <message>
        <source>Dibujos</source>
        <translation>Pictures</translation>
    </message>
    <message>
        <source>Inicio</source>
        <translation>Start</translation>
    </message>
    <message>
        <source>Contraseña del proyecto:</source>
        <translation>Password of the project:</translation>
    </message>
    <message>
        <source>Abriendo %1</source>
        <translation>Opening %1</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>En este ordenador no hay ninguna solución que se llame %1.</source>
        <translation>There is no solution called %1 on this computer.</translation>
    </message>
    <message>
        <source>¿Guardar los cambios de %1?</source>
        <translation>Save the changes of %1?</translation>
    </message>
    <message>
        <source>¿Guardar los cambios?</source>
        <translation>Save the changes?</translation>
    </message>
    <message>
        <source>No se ha podido instalar %1: %2</source>
        <translation>%1 could not be installed: %2</translation>
    </message>
    <message>
        <source>%1 está instalada. Quien entre a partir de ahora trabaja con ella.</source>
        <translation>%1 is installed. Whoever signs in from now on works with it.</translation>
    </message>
</context>
<context>
    <name>ZCMainWindowMap</name>
    <message>
        <source>%1, %2</source>
        <translation>%1, %2</translation>
    </message>
    <message>
        <source>Idiomas</source>
        <translation>Languages</translation>
    </message>
    <message>
        <source>Sistema (%1)%2</source>
        <translation>System (%1)%2</translation>
    </message>
    <message>
        <source> Unavailable</source>
        <translation> Unavailable</translation>
    </message>
    <message>
        <source>Debe reiniciar la aplicación para que el cambio surta efecto</source>
        <translation>Restart the application for the change to take effect</translation>
    </message>
    <message>
        <source>Mensajes y alertas</source>
        <translation>Messages and alerts</translation>
    </message>
    <message>
        <source>Púlseme para ver los mensajes recibidos</source>
        <translation>Press me to see the received messages</translation>
    </message>
    <message>
        <source>Alerta recibida</source>
        <translation>Alert received</translation>
    </message>
    <message>
        <source>&lt;qt&gt;Introducir usuario y contraseña para &quot;%1&quot; at %2&lt;/qt&gt;</source>
        <translation>&lt;qt&gt;Enter user and password for &quot;%1&quot; at %2&lt;/qt&gt;</translation>
    </message>
    <message>
        <source>&lt;qt&gt;Conexión a proxy &quot;%1&quot; usando:&lt;/qt&gt;</source>
        <translation>&lt;qt&gt;Connect to proxy &quot;%1&quot; using:&lt;/qt&gt;</translation>
    </message>
</context>
<context>
    <name>ZCMainWindowMapVision</name>
    <message>
        <source>&amp;Ventana</source>
        <translation>&amp;Window</translation>
    </message>
    <message>
        <source>&amp;TAB</source>
        <translation>&amp;TAB</translation>
    </message>
    <message>
        <source>&amp;MDI</source>
        <translation>&amp;MDI</translation>
    </message>
    <message>
        <source>&amp;SDI</source>
        <translation>&amp;SDI</translation>
    </message>
    <message>
        <source>&amp;Cascada</source>
        <translation>&amp;Cascade</translation>
    </message>
    <message>
        <source>&amp;Mosaico</source>
        <translation>&amp;Tile</translation>
    </message>
    <message>
        <source>&amp;Siguiente</source>
        <translation>&amp;Next</translation>
    </message>
    <message>
        <source>&amp;Anterior</source>
        <translation>&amp;Previous</translation>
    </message>
    <message>
        <source>&amp;Cerrar</source>
        <translation>&amp;Close</translation>
    </message>
    <message>
        <source>&amp;Cerrar todas</source>
        <translation>Close &amp;all</translation>
    </message>
    <message>
        <source>&amp;%1 %2</source>
        <translation>&amp;%1 %2</translation>
    </message>
    <message>
        <source>%1 %2</source>
        <translation>%1 %2</translation>
    </message>
</context>
<context>
    <name>ZCMapBusquedaEditView</name>
    <message>
        <source>Búsquedas</source>
        <translation>Searches</translation>
    </message>
    <message>
        <source>Nuevo componente de búsqueda</source>
        <translation>New search component</translation>
    </message>
    <message>
        <source>Borrar componente de búsqueda</source>
        <translation>Delete search component</translation>
    </message>
    <message>
        <source>Esta seguro de eliminar el objeto %1: %2</source>
        <translation>Do you really want to delete the object %1: %2</translation>
    </message>
</context>
<context>
    <name>ZCMapBusquedaModel</name>
    <message>
        <source>Indice</source>
        <translation>Index</translation>
    </message>
    <message>
        <source>Mezcla</source>
        <translation>Merge</translation>
    </message>
    <message>
        <source>Modo</source>
        <translation>Mode</translation>
    </message>
</context>
<context>
    <name>ZCMapDelegate</name>
    <message>
        <source>Resolución por fórmulas</source>
        <translation>Resolution by formulas</translation>
    </message>
    <message>
        <source>Falso</source>
        <translation>False</translation>
    </message>
    <message>
        <source>Verdadero</source>
        <translation>True</translation>
    </message>
</context>
<context>
    <name>ZCMapDibujoEditView</name>
    <message>
        <source>Modificar dibujo %1</source>
        <translation>Modify picture %1</translation>
    </message>
</context>
<context>
    <name>ZCMapEsquemaEditView</name>
    <message>
        <source>%</source>
        <translation>%</translation>
    </message>
    <message>
        <source>%1%</source>
        <translation>%1%</translation>
    </message>
    <message>
        <source>Aplicar efectos al imprimir</source>
        <translation>Apply effects when printing</translation>
    </message>
    <message>
        <source>Añadir dibujo</source>
        <translation>Add picture</translation>
    </message>
    <message>
        <source>Añadir imagen svg</source>
        <translation>Add SVG image</translation>
    </message>
    <message>
        <source>Añadir nodo tabla</source>
        <translation>Add table node</translation>
    </message>
    <message>
        <source>Añadir proceso</source>
        <translation>Add process</translation>
    </message>
    <message>
        <source>Añadir texto</source>
        <translation>Add text</translation>
    </message>
    <message>
        <source>Color fondo</source>
        <translation>Background colour</translation>
    </message>
    <message>
        <source>Color fuente</source>
        <translation>Text colour</translation>
    </message>
    <message>
        <source>Crear enlace plural</source>
        <translation>Create plural link</translation>
    </message>
    <message>
        <source>Crear enlace singular</source>
        <translation>Create singular link</translation>
    </message>
    <message>
        <source>Crear tabla</source>
        <translation>Create table</translation>
    </message>
    <message>
        <source>Edición de tablas</source>
        <translation>Table editing</translation>
    </message>
    <message>
        <source>Eliminar item</source>
        <translation>Delete item</translation>
    </message>
    <message>
        <source>Esquemas</source>
        <translation>Diagrams</translation>
    </message>
    <message>
        <source>Hundir al fondo</source>
        <translation>Send to back</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Imprimir a fichero</source>
        <translation>Print to file</translation>
    </message>
    <message>
        <source>Itálica</source>
        <translation>Italic</translation>
    </message>
    <message>
        <source>Levantar al frente</source>
        <translation>Bring to front</translation>
    </message>
    <message>
        <source>Mano</source>
        <translation>Hand</translation>
    </message>
    <message>
        <source>Modificar fuente</source>
        <translation>Change font</translation>
    </message>
    <message>
        <source>Negrita</source>
        <translation>Bold</translation>
    </message>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Puntero ratón: %1</source>
        <translation>Mouse pointer: %1</translation>
    </message>
    <message>
        <source>Subrayado</source>
        <translation>Underline</translation>
    </message>
</context>
<context>
    <name>ZCMapEstibador</name>
    <message>
        <source>Lo está modificando: %1</source>
        <translation>It is being modified by: %1</translation>
    </message>
</context>
<context>
    <name>ZCMapItemsPropiedadModel</name>
    <message>
        <source>.Ninguno</source>
        <translation>.None</translation>
    </message>
</context>
<context>
    <name>ZCMapLanzadoresActionEditor</name>
    <message>
        <source>Añadir</source>
        <translation>Add</translation>
    </message>
    <message>
        <source>Quitar</source>
        <translation>Remove</translation>
    </message>
    <message>
        <source>Subir</source>
        <translation>Up</translation>
    </message>
    <message>
        <source>Bajar</source>
        <translation>Down</translation>
    </message>
    <message>
        <source>Acciones disponibles</source>
        <translation>Available actions</translation>
    </message>
    <message>
        <source>Acciones seleccionadas</source>
        <translation>Selected actions</translation>
    </message>
    <message>
        <source>Separador</source>
        <translation>Separator</translation>
    </message>
</context>
<context>
    <name>ZCMapObjetoEditView</name>
    <message>
        <source>identificador</source>
        <translation>identifier</translation>
    </message>
    <message>
        <source>nombre</source>
        <translation>name</translation>
    </message>
    <message>
        <source>estilos</source>
        <translation>styles</translation>
    </message>
    <message>
        <source>comentarios</source>
        <translation>comments</translation>
    </message>
    <message>
        <source>tabla asociada</source>
        <translation>associated table</translation>
    </message>
    <message>
        <source>Modificar %1 de %2 %3</source>
        <translation>Modify %1 of %2 %3</translation>
    </message>
</context>
<context>
    <name>ZCMapObjetoPropertyModel</name>
    <message>
        <source>Propiedades</source>
        <translation>Properties</translation>
    </message>
    <message>
        <source>Verdadero</source>
        <translation>True</translation>
    </message>
    <message>
        <source>Falso</source>
        <translation>False</translation>
    </message>
</context>
<context>
    <name>ZCMapSvgEditView</name>
    <message>
        <source>Svg</source>
        <translation>Svg</translation>
    </message>
    <message>
        <source>Importar imagen svg</source>
        <translation>Import svg picture</translation>
    </message>
    <message>
        <source>Exportar imagen svg</source>
        <translation>Export svg picture</translation>
    </message>
    <message>
        <source>No se puede leer %1:
%2</source>
        <translation>Cannot read %1:
%2</translation>
    </message>
    <message>
        <source>%1 no tiene una imagen SVG que se pueda mostrar. Guárdela como SVG en UTF-8 e inténtelo de nuevo.</source>
        <translation>%1 has no SVG picture that can be shown. Save it as SVG in UTF-8 and try again.</translation>
    </message>
    <message>
        <source>No se puede guardar %1:
%2</source>
        <translation>Cannot save %1:
%2</translation>
    </message>
    <message>
        <source>Imágenes SVG (*.svg)</source>
        <translation>SVG pictures (*.svg)</translation>
    </message>
</context>
<context>
    <name>ZCMapTuboEditView</name>
    <message>
        <source>Nuevo capilar</source>
        <translation>New capillary</translation>
    </message>
    <message>
        <source>Borrar capilar</source>
        <translation>Delete capillary</translation>
    </message>
    <message>
        <source>Subir en la lista</source>
        <translation>Move up in the list</translation>
    </message>
    <message>
        <source>Bajar en la lista</source>
        <translation>Move down in the list</translation>
    </message>
    <message>
        <source>No existe la tabla asociada o la tabla de destino</source>
        <translation>The associated table or the target table does not exist</translation>
    </message>
    <message>
        <source>Tubos de ficha</source>
        <translation>Record pipes</translation>
    </message>
    <message>
        <source>Capilares automáticos</source>
        <translation>Automatic capillaries</translation>
    </message>
    <message>
        <source>Tubos de lista</source>
        <translation>List pipes</translation>
    </message>
    <message>
        <source>Capilares automaticos</source>
        <translation>Automatic capillaries</translation>
    </message>
</context>
<context>
    <name>ZCMenuListas</name>
    <message>
        <source>&amp;Ficha</source>
        <translation>&amp;Record</translation>
    </message>
    <message>
        <source>&amp;Lista</source>
        <translation>&amp;List</translation>
    </message>
    <message>
        <source>&amp;Navegante</source>
        <translation>&amp;Navigator</translation>
    </message>
    <message>
        <source>&amp;Cestas</source>
        <translation>&amp;Baskets</translation>
    </message>
</context>
<context>
    <name>ZCMenuProcesos</name>
    <message>
        <source>Procesos sin &amp;origen</source>
        <translation>Processes without &amp;origin</translation>
    </message>
    <message>
        <source>&amp;Procesos con origen &amp;ficha</source>
        <translation>&amp;Processes with a record as origin</translation>
    </message>
    <message>
        <source>&amp;Procesos con origen &amp;lista</source>
        <translation>Processes with a &amp;list as origin</translation>
    </message>
</context>
<context>
    <name>ZCOrdenFisicoLanzadoresActionModel</name>
    <message>
        <source>Acción</source>
        <translation>Action</translation>
    </message>
    <message>
        <source>Separador</source>
        <translation>Separator</translation>
    </message>
</context>
<context>
    <name>ZCPanelProyecto</name>
    <message>
        <source>Carpetas</source>
        <translation>Folders</translation>
    </message>
    <message>
        <source>Clases</source>
        <translation>Classes</translation>
    </message>
    <message>
        <source>Nuevo objeto</source>
        <translation>New object</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Cambiar identificador</source>
        <translation>Change identifier</translation>
    </message>
    <message>
        <source>Nueva carpeta</source>
        <translation>New folder</translation>
    </message>
    <message>
        <source>Propiedades de carpeta</source>
        <translation>Folder properties</translation>
    </message>
    <message>
        <source>Ordenar carpeta</source>
        <translation>Sort folder</translation>
    </message>
    <message>
        <source>¿Eliminar %1?</source>
        <translation>Delete %1?</translation>
    </message>
    <message numerus="yes">
        <source>¿Eliminar %n objeto(s)?</source>
        <translation>
            <numerusform>Delete %n object?</numerusform>
            <numerusform>Delete %n objects?</numerusform>
        </translation>
    </message>
    <message numerus="yes">
        <source>Lo usan otros %n objeto(s).</source>
        <translation>
            <numerusform>%n other object uses it.</numerusform>
            <numerusform>%n other objects use it.</numerusform>
        </translation>
    </message>
</context>
<context>
    <name>ZCPlataformasSosDlg</name>
    <message>
        <source>Plataformas y sistemas operativos</source>
        <translation>Platforms and operating systems</translation>
    </message>
</context>
<context>
    <name>ZCPlataformasSosModel</name>
    <message>
        <source>Plataforma / Sistema operativo</source>
        <translation>Platform / Operating system</translation>
    </message>
    <message>
        <source>Todas las plataformas</source>
        <translation>All platforms</translation>
    </message>
</context>
<context>
    <name>ZCPropertyImageModel</name>
    <message>
        <source>Ancho</source>
        <translation>Width</translation>
    </message>
    <message>
        <source>Alto</source>
        <translation>Height</translation>
    </message>
    <message>
        <source>Colores</source>
        <translation>Colours</translation>
    </message>
    <message>
        <source>Formato</source>
        <translation>Format</translation>
    </message>
    <message>
        <source>Tamaño</source>
        <translation>Size</translation>
    </message>
</context>
<context>
    <name>ZCPropertyModel</name>
    <message>
        <source>Descripción</source>
        <translation>Description</translation>
    </message>
    <message>
        <source>Valor</source>
        <translation>Value</translation>
    </message>
</context>
<context>
    <name>ZCProyectoModel</name>
    <message>
        <source>Entrada</source>
        <translation>Input</translation>
    </message>
    <message>
        <source>Salida</source>
        <translation>Output</translation>
    </message>
    <message>
        <source>%1: %2</source>
        <translation>%1: %2</translation>
    </message>
</context>
<context>
    <name>ZCSitiosModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Ver</source>
        <translation>Ver.</translation>
    </message>
    <message>
        <source>Modificada</source>
        <translation>Modified</translation>
    </message>
    <message>
        <source>Estilos</source>
        <translation>Styles</translation>
    </message>
    <message>
        <source>Local</source>
        <translation>Local</translation>
    </message>
</context>
<context>
    <name>ZCTextoFormula</name>
    <message>
        <source>(%1)</source>
        <translation>(%1)</translation>
    </message>
    <message>
        <source>, </source>
        <translation>, </translation>
    </message>
    <message>
        <source>%1(%2)</source>
        <translation>%1(%2)</translation>
    </message>
</context>
<context>
    <name>ZCTreeModel</name>
    <message>
        <source>%1 KB</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCUserPasswordDlg</name>
    <message>
        <source>Conectar</source>
        <translation>Connect</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Usuario:</source>
        <translation>User:</translation>
    </message>
    <message>
        <source>Contraseña:</source>
        <translation>Password:</translation>
    </message>
</context>
<context>
    <name>ZCVariablesSistemaModel</name>
    <message>
        <source>Variable</source>
        <translation>Variable</translation>
    </message>
    <message>
        <source>Descripción</source>
        <translation>Description</translation>
    </message>
</context>
<context>
    <name>ZCWebView</name>
    <message>
        <source>Cargando...</source>
        <translation>Loading...</translation>
    </message>
    <message>
        <source>Cargando: %1</source>
        <translation>Loading: %1</translation>
    </message>
    <message>
        <source>Error al cargar: %1</source>
        <translation>Error loading: %1</translation>
    </message>
    <message>
        <source>Error al cargar página: %1</source>
        <translation>Error loading page: %1</translation>
    </message>
    <message>
        <source>Impresión de documento</source>
        <translation>Print document</translation>
    </message>
    <message>
        <source>Código fuente de %1</source>
        <translation>Source code of %1</translation>
    </message>
    <message>
        <source>Aumentar fuente</source>
        <translation>Larger font</translation>
    </message>
    <message>
        <source>Reducir fuente</source>
        <translation>Smaller font</translation>
    </message>
    <message>
        <source>Fuente normal</source>
        <translation>Normal font</translation>
    </message>
    <message>
        <source>Página de inicio</source>
        <translation>Home page</translation>
    </message>
    <message>
        <source>Página primera de esta sesión</source>
        <translation>First page of this session</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Presentación preliminar</source>
        <translation>Print preview</translation>
    </message>
    <message>
        <source>Ver código fuente</source>
        <translation>View source code</translation>
    </message>
    <message>
        <source>Cargar página</source>
        <translation>Load page</translation>
    </message>
    <message>
        <source>Tamaño fuente</source>
        <translation>Font size</translation>
    </message>
    <message>
        <source>Herramientas</source>
        <translation>Tools</translation>
    </message>
    <message>
        <source>about:blank</source>
        <translation>about:blank</translation>
    </message>
</context>
<context>
    <name>ZImageEdit</name>
    <message>
        <source>Estirar / Encoger</source>
        <translation>Stretch / Shrink</translation>
    </message>
    <message>
        <source>Proporcionar sin ampliar</source>
        <translation>Fit without enlarging</translation>
    </message>
    <message>
        <source>Proporcionar</source>
        <translation>Fit</translation>
    </message>
    <message>
        <source>Mosaico</source>
        <translation>Tile</translation>
    </message>
    <message>
        <source>Tamaño original centrado</source>
        <translation>Original size, centred</translation>
    </message>
    <message>
        <source>Cortar</source>
        <translation>Cut</translation>
    </message>
    <message>
        <source>Copiar</source>
        <translation>Copy</translation>
    </message>
    <message>
        <source>Pegar</source>
        <translation>Paste</translation>
    </message>
    <message>
        <source>Editar imagen</source>
        <translation>Edit picture</translation>
    </message>
</context>
</TS>
