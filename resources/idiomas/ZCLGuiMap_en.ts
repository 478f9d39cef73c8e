<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
<context>
    <name></name>
    <message>
        <source>Compartidas de %1</source>
        <translation>Shared from %1</translation>
    </message>
</context>
<context>
    <name>AccionesMaquetar</name>
    <message>
        <source>Maquetar</source>
        <translation>Layout</translation>
    </message>
    <message>
        <source>Cuadrícula</source>
        <translation>Grid</translation>
    </message>
    <message>
        <source>Mostrar dimensiones controles</source>
        <translation>Show control sizes</translation>
    </message>
    <message>
        <source>Alinea izquierda</source>
        <translation>Align left</translation>
    </message>
    <message>
        <source>Alinea derecha</source>
        <translation>Align right</translation>
    </message>
    <message>
        <source>Alinea arriba</source>
        <translation>Align top</translation>
    </message>
    <message>
        <source>Alinea abajo</source>
        <translation>Align bottom</translation>
    </message>
    <message>
        <source>Reparto horizontal</source>
        <translation>Distribute horizontally</translation>
    </message>
    <message>
        <source>Reparto vertical</source>
        <translation>Distribute vertically</translation>
    </message>
    <message>
        <source>Adjuntar horizontal</source>
        <translation>Attach horizontally</translation>
    </message>
    <message>
        <source>Adjuntar vertical</source>
        <translation>Attach vertically</translation>
    </message>
    <message>
        <source>Centrar horizontal</source>
        <translation>Centre horizontally</translation>
    </message>
    <message>
        <source>Centrar vertical</source>
        <translation>Centre vertically</translation>
    </message>
    <message>
        <source>Mismo ancho</source>
        <translation>Same width</translation>
    </message>
    <message>
        <source>Mismo alto</source>
        <translation>Same height</translation>
    </message>
    <message>
        <source>Mismo tamaño</source>
        <translation>Same size</translation>
    </message>
    <message>
        <source>Alinear</source>
        <translation>Align</translation>
    </message>
    <message>
        <source>Repartir</source>
        <translation>Distribute</translation>
    </message>
    <message>
        <source>Centrar</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Adjuntar</source>
        <translation>Attach</translation>
    </message>
    <message>
        <source>Redimensionar</source>
        <translation>Resize</translation>
    </message>
</context>
<context>
    <name>Asistentes</name>
    <message>
        <source>Hay una versión nueva de %1, y el asistente mostraba la anterior. Ábralo otra vez.</source>
        <translation>There is a new version of %1, and the wizard was showing the previous one. Open it again.</translation>
    </message>
    <message>
        <source>La tabla de datos padre ya no existe. Vuelva atrás y elija otra.</source>
        <translation>The parent data table no longer exists. Go back and choose another one.</translation>
    </message>
</context>
<context>
    <name>DialogoArbol</name>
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
    <name>EditorDeColumnas</name>
    <message>
        <source>Rejillas</source>
        <translation>Grids</translation>
    </message>
    <message>
        <source>Mostrar las propiedades de la rejilla</source>
        <translation>Show the properties of the grid</translation>
    </message>
    <message>
        <source>Añadir columna</source>
        <translation>Add column</translation>
    </message>
    <message>
        <source>Insertar columna</source>
        <translation>Insert column</translation>
    </message>
    <message>
        <source>Ins</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Borrar columna</source>
        <translation>Delete column</translation>
    </message>
    <message>
        <source>Mover a la izquierda</source>
        <translation>Move to the left</translation>
    </message>
    <message>
        <source>Alt+Left</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Mover a la derecha</source>
        <translation>Move to the right</translation>
    </message>
    <message>
        <source>Alt+Right</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>Historial</name>
    <message>
        <source>Deshacer</source>
        <translation>Undo</translation>
    </message>
    <message>
        <source>Rehacer</source>
        <translation>Redo</translation>
    </message>
    <message>
        <source>¿Eliminar %1? Se ha trabajado ahí desde entonces.</source>
        <translation>Delete %1? Somebody has worked there since.</translation>
    </message>
</context>
<context>
    <name>Instances</name>
    <message>
        <source>Selecciona la aplicación...</source>
        <translation>Select the application...</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
</context>
<context>
    <name>ListadoImpreso</name>
    <message>
        <source>Exportar a pdf</source>
        <translation>Export to PDF</translation>
    </message>
    <message>
        <source>PDF Document</source>
        <translation type="unfinished"></translation>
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
    <message>
        <source>Lista</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Esquema</source>
        <translation>Diagram</translation>
    </message>
    <message>
        <source>Todavía no hay ninguna solución. Se crea con «Nueva solución...», en el menú «Archivo».</source>
        <translation>There is no solution yet. Make one with &quot;New solution...&quot; in the menu &quot;File&quot;.</translation>
    </message>
</context>
<context>
    <name>PideLenguaje</name>
    <message>
        <source>Nuevo proceso</source>
        <translation>New process</translation>
    </message>
    <message>
        <source>Nuevo manejador de evento</source>
        <translation>New event handler</translation>
    </message>
    <message>
        <source>Lenguaje</source>
        <translation>Language</translation>
    </message>
</context>
<context>
    <name>QFileSystemModel</name>
    <message>
        <source>%1 byte(s)</source>
        <translation type="unfinished"></translation>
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
        <source>Imprimir a fichero</source>
        <translation>Print to file</translation>
    </message>
    <message>
        <source>Ficheros de impresión (*.pdf *.ps)</source>
        <translation>Print files (*.pdf *.ps)</translation>
    </message>
    <message>
        <source>ninguna</source>
        <translation>none</translation>
    </message>
    <message>
        <source>lapiz</source>
        <translation>pencil</translation>
    </message>
    <message>
        <source>pincel</source>
        <translation>brush</translation>
    </message>
    <message>
        <source>rellenar con color</source>
        <translation>fill with colour</translation>
    </message>
    <message>
        <source>goma de borrar</source>
        <translation>eraser</translation>
    </message>
    <message>
        <source>rectangulo</source>
        <translation>rectangle</translation>
    </message>
    <message>
        <source>importar imagen</source>
        <translation>import image</translation>
    </message>
    <message>
        <source>cambiar formato</source>
        <translation>change format</translation>
    </message>
    <message>
        <source>cambiar propiedades</source>
        <translation>change properties</translation>
    </message>
    <message>
        <source>espejo horizontal</source>
        <translation>mirror horizontally</translation>
    </message>
    <message>
        <source>espejo vertical</source>
        <translation>mirror vertically</translation>
    </message>
    <message>
        <source>girar 90 grados a la izquierda</source>
        <translation>rotate 90 degrees to the left</translation>
    </message>
    <message>
        <source>girar 90 grados a la derecha</source>
        <translation>rotate 90 degrees to the right</translation>
    </message>
    <message>
        <source>pegar imagen</source>
        <translation>paste image</translation>
    </message>
    <message>
        <source>cortar imagen</source>
        <translation>cut image</translation>
    </message>
    <message>
        <source>No se ha podido cargar el fichero de api: %1</source>
        <translation>The API file could not be loaded: %1</translation>
    </message>
    <message>
        <source>Desempaquetando %1</source>
        <translation>Unpacking %1</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>No puede llamarse %1: ya hay otro objeto con ese identificador (%2 &quot;%3&quot;). Elija uno distinto.</source>
        <translation>It cannot be called %1: another object has that identifier (%2 &quot;%3&quot;). Choose another one.</translation>
    </message>
    <message>
        <source>Lo usan: %1</source>
        <translation>Used by: %1</translation>
    </message>
    <message>
        <source>&lt;a href=&quot;%1&quot;&gt;No es el certificado que aceptó&lt;/a&gt;</source>
        <translation>&lt;a href=&quot;%1&quot;&gt;This is not the certificate that you accepted&lt;/a&gt;</translation>
    </message>
    <message>
        <source>No es el certificado que aceptó</source>
        <translation>This is not the certificate that you accepted</translation>
    </message>
    <message>
        <source>Esta seguro de eliminar el objeto %1: %2</source>
        <translation>Are you sure that you want to delete the object %1: %2</translation>
    </message>
    <message>
        <source>%1 no puede volver a %2: lo usa %3.</source>
        <translation>%1 cannot go back to %2: it is used by %3.</translation>
    </message>
    <message>
        <source> &lt;a href=&quot;%1&quot;&gt;Encontrados errores TLS/SSL&lt;/a&gt;</source>
        <translation> &lt;a href=&quot;%1&quot;&gt;TLS/SSL errors found&lt;/a&gt;</translation>
    </message>
</context>
<context>
    <name>Rescate</name>
    <message>
        <source>El programa terminó de golpe y quedaron cambios de %1 sin guardar. Son de: %2</source>
        <translation>The program ended abruptly, and changes to %1 were not saved. They are from: %2</translation>
    </message>
    <message>
        <source>Desde entonces alguien ha guardado el proyecto. Si recupera sus cambios, sustituyen ese trabajo, que queda en &quot;Versiones apartadas&quot;.</source>
        <translation>Somebody has saved the project since. If you recover your changes, they replace that work, which stays under &quot;Versions put aside&quot;.</translation>
    </message>
    <message>
        <source>Recuperarlos</source>
        <translation>Recover them</translation>
    </message>
    <message>
        <source>Dejarlos apartados</source>
        <translation>Leave them aside</translation>
    </message>
</context>
<context>
    <name>SelectorObjeto</name>
    <message>
        <source>Añadir tipo de objeto</source>
        <translation>Add kind of object</translation>
    </message>
</context>
<context>
    <name>SigueScript</name>
    <message>
        <source>que %1 deje de modificar el proyecto %2</source>
        <translation>that %1 stops changing the project %2</translation>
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
    <name>TablasParaElegir</name>
    <message>
        <source>Este proyecto no ve ninguna tabla. Las tablas se crean en un proyecto de datos, que este hereda en «Proyecto &gt; Propiedades del proyecto», «Herencia».</source>
        <translation>This project sees no table. Tables are made in a project for data, which this one inherits in &quot;Proyecto &gt; Propiedades del proyecto&quot;, &quot;Herencia&quot;.</translation>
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
</context>
<context>
    <name>ZCArbolEditView</name>
    <message>
        <source>Esta seguro de eliminar el objeto %1: %2</source>
        <translation>Are you sure that you want to delete the object %1: %2</translation>
    </message>
    <message>
        <source>Esta seguro de eliminar los objetos</source>
        <translation>Are you sure that you want to delete the objects</translation>
    </message>
</context>
<context>
    <name>ZCBankDirModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Modificado</source>
        <translation>Modified</translation>
    </message>
    <message>
        <source>Tamaño</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>%1 KB</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nueva carpeta</source>
        <translation>New folder</translation>
    </message>
    <message>
        <source>Nuevo</source>
        <translation>New</translation>
    </message>
</context>
<context>
    <name>ZCBankDirSelectFileDialog</name>
    <message>
        <source>Scripts</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Aplicar macros</source>
        <translation>Apply macros</translation>
    </message>
</context>
<context>
    <name>ZCBotonesModel</name>
    <message>
        <source>Comando</source>
        <translation>Command</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
</context>
<context>
    <name>ZCCajaColoresTab</name>
    <message>
        <source>&amp;Eliminar Paleta</source>
        <translation>&amp;Delete Palette</translation>
    </message>
    <message>
        <source>Colores de la paleta</source>
        <translation>Colours of the palette</translation>
    </message>
    <message>
        <source>&amp;Añadir Paleta</source>
        <translation>&amp;Add Palette</translation>
    </message>
    <message>
        <source>Paleta:</source>
        <translation>Palette:</translation>
    </message>
</context>
<context>
    <name>ZCCajaDialog</name>
    <message>
        <source>Nuevo proyecto</source>
        <translation>New project</translation>
    </message>
    <message>
        <source>Propiedades del proyecto</source>
        <translation>Project properties</translation>
    </message>
    <message>
        <source>&amp;General</source>
        <translation>&amp;General</translation>
    </message>
    <message>
        <source>&amp;Herencia</source>
        <translation>&amp;Inheritance</translation>
    </message>
    <message>
        <source>&amp;Colores</source>
        <translation>&amp;Colours</translation>
    </message>
    <message>
        <source>&amp;Fuentes</source>
        <translation>&amp;Fonts</translation>
    </message>
    <message>
        <source>&amp;Idiomas</source>
        <translation>&amp;Languages</translation>
    </message>
    <message>
        <source>Co&amp;mentarios</source>
        <translation>Co&amp;mments</translation>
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
        <source>Hay dos paletas que se llaman %1.</source>
        <translation>There are two palettes called %1.</translation>
    </message>
    <message>
        <source>Hay dos fuentes con la clave %1.</source>
        <translation>There are two fonts with the key %1.</translation>
    </message>
    <message>
        <source>La clave de la fuente está vacía</source>
        <translation>The key of the font is empty</translation>
    </message>
    <message>
        <source>Contraseña no confirmada</source>
        <translation>Password not confirmed</translation>
    </message>
    <message>
        <source>El proyecto %1 ha de tener al menos un idioma.

Se le ha añadido el idioma del sistema.</source>
        <translation>The project %1 must have at least one language.

The language of the system has been added.</translation>
    </message>
</context>
<context>
    <name>ZCCajaFontsTab</name>
    <message>
        <source>&amp;Eliminar Fuente</source>
        <translation>&amp;Delete Font</translation>
    </message>
    <message>
        <source>Clave</source>
        <translation>Key</translation>
    </message>
    <message>
        <source>Fuente</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>&amp;Añadir Fuente</source>
        <translation>&amp;Add Font</translation>
    </message>
    <message>
        <source>La clave de la fuente está vacía</source>
        <translation>The key of the font is empty</translation>
    </message>
    <message>
        <source>Ya existe otra fuente con esa clave</source>
        <translation>There is already another font with that key</translation>
    </message>
    <message>
        <source>Nueva</source>
        <translation>New</translation>
    </message>
</context>
<context>
    <name>ZCCajaGeneralTab</name>
    <message>
        <source>Solución:</source>
        <translation>Solution:</translation>
    </message>
    <message>
        <source>Nombre:</source>
        <translation>Name:</translation>
    </message>
    <message>
        <source>Versión:</source>
        <translation>Version:</translation>
    </message>
    <message>
        <source>Alias:</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Id. del fichero:</source>
        <translation>File id:</translation>
    </message>
    <message>
        <source>Guardada:</source>
        <translation>Saved:</translation>
    </message>
    <message>
        <source>Nº Historia:</source>
        <translation>History no.:</translation>
    </message>
    <message>
        <source>Icono 32x32:</source>
        <translation>Icon 32x32:</translation>
    </message>
    <message>
        <source>Icono 64x64:</source>
        <translation>Icon 64x64:</translation>
    </message>
    <message>
        <source>Protección contra edición</source>
        <translation>Protection against editing</translation>
    </message>
    <message>
        <source>Contraseña</source>
        <translation>Password</translation>
    </message>
    <message>
        <source>Repetir contraseña</source>
        <translation>Repeat password</translation>
    </message>
    <message>
        <source>en</source>
        <translation>on</translation>
    </message>
    <message>
        <source>Local</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCCajaHerenciaTab</name>
    <message>
        <source>Dejar de heredar</source>
        <translation>Stop inheriting</translation>
    </message>
    <message>
        <source>Heredar</source>
        <translation>Inherit</translation>
    </message>
    <message>
        <source>Proyectos heredados:</source>
        <translation>Inherited projects:</translation>
    </message>
    <message>
        <source>Proyectos heredables:</source>
        <translation>Inheritable projects:</translation>
    </message>
</context>
<context>
    <name>ZCCajaIdiomasTab</name>
    <message>
        <source>Idiomas seleccionados:</source>
        <translation>Selected languages:</translation>
    </message>
    <message>
        <source>Idioma</source>
        <translation>Language</translation>
    </message>
    <message>
        <source>País</source>
        <translation>Country</translation>
    </message>
    <message>
        <source>&amp;Añadir</source>
        <translation>&amp;Add</translation>
    </message>
    <message>
        <source>&amp;Eliminar</source>
        <translation>&amp;Delete</translation>
    </message>
    <message>
        <source>&amp;Subir</source>
        <translation>&amp;Up</translation>
    </message>
    <message>
        <source>&amp;Bajar</source>
        <translation>&amp;Down</translation>
    </message>
    <message>
        <source>Este ordenador no sabe cómo se escriben números y fechas en este idioma: %1. No se ha añadido.</source>
        <translation>This computer does not know how numbers and dates are written in this language: %1. It has not been added.</translation>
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
    <message>
        <source>Escriba la contraseña nueva: sin ella podría entrar cualquiera</source>
        <translation>Type the new password: without one anybody could sign in</translation>
    </message>
</context>
<context>
    <name>ZCCambiosInstalacionDlg</name>
    <message>
        <source>Conservarlo en el &amp;servidor, por si vuelve</source>
        <translation>Keep it on the &amp;server, in case it comes back</translation>
    </message>
    <message>
        <source>Instalar %1</source>
        <translation>Install %1</translation>
    </message>
    <message>
        <source>&amp;Instalar</source>
        <translation>&amp;Install</translation>
    </message>
</context>
<context>
    <name>ZCCamposControlesModel</name>
    <message>
        <source>Controles</source>
        <translation>Controls</translation>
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
    <name>ZCComandosDlg</name>
    <message>
        <source>Selección de comando de instrucción</source>
        <translation>Selection of instruction command</translation>
    </message>
    <message>
        <source>Filtro:</source>
        <translation>Filter:</translation>
    </message>
    <message>
        <source>variable asignar poner calcular sumar =</source>
        <translation>variable assign let calculate add =</translation>
    </message>
    <message>
        <source>si condición comparar</source>
        <translation>condition compare when</translation>
    </message>
    <message>
        <source>sino</source>
        <translation>otherwise</translation>
    </message>
    <message>
        <source>para bucle repetir mientras contar</source>
        <translation>loop repeat while count</translation>
    </message>
    <message>
        <source>comentario nota //</source>
        <translation>comment note //</translation>
    </message>
    <message>
        <source>preguntar leer</source>
        <translation>ask input</translation>
    </message>
    <message>
        <source>devolver resultado</source>
        <translation>return result</translation>
    </message>
    <message>
        <source>salir terminar</source>
        <translation>exit end</translation>
    </message>
    <message>
        <source>Ningún comando se llama así. Borre el filtro para verlos todos por grupos.</source>
        <translation>No command is called so. Clear the filter to see them all in their groups.</translation>
    </message>
    <message>
        <source>guardar grabar marcar cambiar actualizar anular cancelar</source>
        <translation>store save mark change update cancel</translation>
    </message>
    <message>
        <source>guardar grabar marcar cambiar</source>
        <translation>store save mark change</translation>
    </message>
    <message>
        <source>crear insertar</source>
        <translation>create insert</translation>
    </message>
    <message>
        <source>guardar grabar insertar</source>
        <translation>store save insert</translation>
    </message>
    <message>
        <source>borrar suprimir</source>
        <translation>remove erase</translation>
    </message>
    <message>
        <source>copiar duplicar</source>
        <translation>copy duplicate</translation>
    </message>
    <message>
        <source>buscar</source>
        <translation>find</translation>
    </message>
    <message>
        <source>buscar elegir</source>
        <translation>find choose</translation>
    </message>
    <message>
        <source>rechazar rechace impedir prohibir error negar</source>
        <translation>reject refuse prevent forbid error deny</translation>
    </message>
    <message>
        <source>mostrar avisar aviso decir error</source>
        <translation>show alert print error</translation>
    </message>
    <message>
        <source>leer obtener coger tomar</source>
        <translation>read obtain take</translation>
    </message>
</context>
<context>
    <name>ZCComandosModel</name>
    <message>
        <source>Grupos y comandos</source>
        <translation>Groups and commands</translation>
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
    <name>ZCControlesTreeModel</name>
    <message>
        <source>Tipo de control</source>
        <translation>Kind of control</translation>
    </message>
    <message>
        <source>Origen</source>
        <translation>Origin</translation>
    </message>
    <message>
        <source>%1: %2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Barra de estado</source>
        <translation>Status bar</translation>
    </message>
</context>
<context>
    <name>ZCCookieDlg</name>
    <message>
        <source>Borrar la seleccionada</source>
        <translation>Delete the selected one</translation>
    </message>
    <message>
        <source>Borrar todas</source>
        <translation>Delete all</translation>
    </message>
    <message>
        <source>Cookies</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
</context>
<context>
    <name>ZCCookieExceptionsDlg</name>
    <message>
        <source>Bloquear</source>
        <translation>Block</translation>
    </message>
    <message>
        <source>Permitir en esta sesión</source>
        <translation>Allow in this session</translation>
    </message>
    <message>
        <source>Permitir</source>
        <translation>Allow</translation>
    </message>
    <message>
        <source>Excepciones de Cookies</source>
        <translation>Cookie Exceptions</translation>
    </message>
    <message>
        <source>Nueva excepción</source>
        <translation>New exception</translation>
    </message>
    <message>
        <source>Dominio:</source>
        <translation>Domain:</translation>
    </message>
    <message>
        <source>Excepciones</source>
        <translation>Exceptions</translation>
    </message>
    <message>
        <source>Borrar la seleccionada</source>
        <translation>Delete the selected one</translation>
    </message>
    <message>
        <source>Borrar todas</source>
        <translation>Delete all</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
</context>
<context>
    <name>ZCCookieExceptionsModel</name>
    <message>
        <source>Permitida</source>
        <translation>Allowed</translation>
    </message>
    <message>
        <source>Bloqueada</source>
        <translation>Blocked</translation>
    </message>
    <message>
        <source>Permitida en esta sesión</source>
        <translation>Allowed in this session</translation>
    </message>
    <message>
        <source>Dominio Web</source>
        <translation>Web domain</translation>
    </message>
    <message>
        <source>Estado</source>
        <translation>State</translation>
    </message>
</context>
<context>
    <name>ZCCookieModel</name>
    <message>
        <source>Sitio web</source>
        <translation>Web site</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Senda</source>
        <translation>Path</translation>
    </message>
    <message>
        <source>Seguro</source>
        <translation>Secure</translation>
    </message>
    <message>
        <source>Expira</source>
        <translation>Expires</translation>
    </message>
    <message>
        <source>Contenido</source>
        <translation>Content</translation>
    </message>
</context>
<context>
    <name>ZCDebugProcesosView</name>
    <message>
        <source>Variables locales</source>
        <translation>Local variables</translation>
    </message>
    <message>
        <source>Variables globales</source>
        <translation>Global variables</translation>
    </message>
    <message>
        <source>%1: %2</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCDebugVariablesModel</name>
    <message>
        <source>Tipo</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Valor</source>
        <translation>Value</translation>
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
    <message>
        <source>Lo está editando %1</source>
        <translation>%1 is editing it</translation>
    </message>
    <message>
        <source>Lo está editando usted</source>
        <translation>You are editing it</translation>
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
    <name>ZCDlgGaleriaObjetos</name>
    <message>
        <source>Galería de objetos</source>
        <translation>Object gallery</translation>
    </message>
</context>
<context>
    <name>ZCDlgPropertyImage</name>
    <message>
        <source>Propiedades</source>
        <translation>Properties</translation>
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
        <source>Resolución: %1 x %2
Número de colores: %3</source>
        <translation>Resolution: %1 x %2
Number of colours: %3</translation>
    </message>
    <message>
        <source>No hay memoria para una imagen de %1 x %2</source>
        <translation>There is not enough memory for an image of %1 x %2</translation>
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
    <message>
        <source>Otro certificado</source>
        <translation>Another certificate</translation>
    </message>
    <message>
        <source>¿Desea aceptar el nuevo?</source>
        <translation>Do you want to accept the new one?</translation>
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
    <name>ZCDownloadItemWidget</name>
    <message>
        <source>Abortar</source>
        <translation>Abort</translation>
    </message>
    <message>
        <source>Abrir</source>
        <translation>Open</translation>
    </message>
    <message>
        <source>Reintentar</source>
        <translation>Retry</translation>
    </message>
    <message>
        <source>Guardar fichero</source>
        <translation>Save file</translation>
    </message>
    <message>
        <source>Descarga cancelada: %1</source>
        <translation>Download cancelled: %1</translation>
    </message>
    <message>
        <source>Error al abrir fichero destino: %1</source>
        <translation>Error opening the target file: %1</translation>
    </message>
    <message>
        <source>Error salvando: %1</source>
        <translation>Error saving: %1</translation>
    </message>
    <message>
        <source>- %4 %5 restante</source>
        <translation>- %4 %5 left</translation>
    </message>
    <message>
        <source>minutos</source>
        <translation>minutes</translation>
    </message>
    <message>
        <source>segundos</source>
        <translation>seconds</translation>
    </message>
    <message>
        <source>%1 of %2 (%3/seg) %4</source>
        <translation>%1 of %2 (%3/s) %4</translation>
    </message>
    <message>
        <source>Network Error: %1</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCDownloadManagerDlg</name>
    <message>
        <source>Limpiar</source>
        <translation>Clean up</translation>
    </message>
    <message>
        <source>Descargas</source>
        <translation>Downloads</translation>
    </message>
    <message>
        <source>1 descarga</source>
        <translation>1 download</translation>
    </message>
    <message>
        <source>%1 descargas</source>
        <translation>%1 downloads</translation>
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
    <name>ZCEditScript</name>
    <message>
        <source>Página</source>
        <translation>Page</translation>
    </message>
    <message>
        <source>Código fuente</source>
        <translation>Source code</translation>
    </message>
    <message>
        <source>Lín %1</source>
        <translation>Ln %1</translation>
    </message>
    <message>
        <source>Col %1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Plano</source>
        <translation>Plain</translation>
    </message>
    <message>
        <source>Círculo</source>
        <translation>Circle</translation>
    </message>
    <message>
        <source>Caja</source>
        <translation>Box</translation>
    </message>
    <message>
        <source>Círculo y árbol</source>
        <translation>Circle and tree</translation>
    </message>
    <message>
        <source>Caja y árbol</source>
        <translation>Box and tree</translation>
    </message>
    <message>
        <source>Windows (CR+LF)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Linux (LF)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Mac (CR)</source>
        <translation type="unfinished"></translation>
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
        <source>Deshacer</source>
        <translation>Undo</translation>
    </message>
    <message>
        <source>Rehacer</source>
        <translation>Redo</translation>
    </message>
    <message>
        <source>Ampliar</source>
        <translation>Zoom in</translation>
    </message>
    <message>
        <source>Reducir</source>
        <translation>Zoom out</translation>
    </message>
    <message>
        <source>Hacer zoom actual por defecto</source>
        <translation>Make the current zoom the default</translation>
    </message>
    <message>
        <source>Numerar lineas</source>
        <translation>Number lines</translation>
    </message>
    <message>
        <source>Espacios visibles</source>
        <translation>Visible spaces</translation>
    </message>
    <message>
        <source>Auto indentación</source>
        <translation>Automatic indentation</translation>
    </message>
    <message>
        <source>Verificar sintaxis JavaScript</source>
        <translation>Check JavaScript syntax</translation>
    </message>
    <message>
        <source>Conmutar punto de interrupción</source>
        <translation>Toggle breakpoint</translation>
    </message>
    <message>
        <source>Asistente: #include otro JavaScript</source>
        <translation>Wizard: #include another JavaScript</translation>
    </message>
    <message>
        <source>Abrir script #include</source>
        <translation>Open #include script</translation>
    </message>
    <message>
        <source>Asistente: Tablas</source>
        <translation>Wizard: Tables</translation>
    </message>
    <message>
        <source>Asistente: IdentificadorRef de objeto</source>
        <translation>Wizard: IdentificadorRef of an object</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Imprimir a fichero pdf</source>
        <translation>Print to PDF file</translation>
    </message>
    <message>
        <source>Ver ayuda</source>
        <translation>Show help</translation>
    </message>
    <message>
        <source>Ctrl+F1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Configuración</source>
        <translation>Settings</translation>
    </message>
    <message>
        <source>Estilo de carpeta</source>
        <translation>Folding style</translation>
    </message>
    <message>
        <source>Fin de línea</source>
        <translation>End of line</translation>
    </message>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Página de inicio</source>
        <translation>Home page</translation>
    </message>
    <message>
        <source>Tamaño fuente de la ayuda</source>
        <translation>Font size of the help</translation>
    </message>
    <message>
        <source>No se ha podido imprimir %1.</source>
        <translation>%1 could not be printed.</translation>
    </message>
    <message>
        <source>Impresión de documento</source>
        <translation>Document printing</translation>
    </message>
    <message>
        <source>Exportar a pdf</source>
        <translation>Export to PDF</translation>
    </message>
    <message>
        <source>PDF Document</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Script correcto</source>
        <translation>The script is correct</translation>
    </message>
    <message>
        <source>El script está incompleto</source>
        <translation>The script is incomplete</translation>
    </message>
    <message>
        <source>Error en script</source>
        <translation>Error in script</translation>
    </message>
    <message>
        <source>Esto ya no existe en el proyecto. El texto se puede copiar, pero no se guarda.</source>
        <translation>This no longer exists in the project. The text can be copied, but is not saved.</translation>
    </message>
    <message>
        <source>Esto no es un texto, o está dañado. Se muestra lo que se puede leer, sin poder cambiarlo.</source>
        <translation>This is no text, or it is damaged. What can be read is shown, and cannot be changed.</translation>
    </message>
    <message>
        <source>Hay código entre &lt;? o &lt;%, que no se puede cambiar en &quot;Página&quot;: hágalo en &quot;Código fuente&quot;.</source>
        <translation>There is code between &lt;? or &lt;%, which cannot be changed in &quot;Page&quot;: do so in &quot;Source code&quot;.</translation>
    </message>
</context>
<context>
    <name>ZCEditorFormulasDlg</name>
    <message>
        <source>Errores encontrados en fórmula</source>
        <translation>Errors found in the formula</translation>
    </message>
    <message>
        <source>Continuar editando</source>
        <translation>Go on editing</translation>
    </message>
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
    <message>
        <source>Un texto va entre comillas, como en #NAME=&quot;Ana&quot;.</source>
        <translation>A text stands between quotes, as in #NAME=&quot;Ana&quot;.</translation>
    </message>
</context>
<context>
    <name>ZCEmpaquetarDlg</name>
    <message>
        <source>Empaquetar %1</source>
        <translation>Package %1</translation>
    </message>
    <message>
        <source>Paquetes de instalación (*.zpi)</source>
        <translation>Installation packages (*.zpi)</translation>
    </message>
    <message>
        <source>&amp;Nombre:</source>
        <translation>&amp;Name:</translation>
    </message>
    <message>
        <source>&amp;Versión:</source>
        <translation>&amp;Version:</translation>
    </message>
    <message>
        <source>&amp;Logotipo:</source>
        <translation>&amp;Logo:</translation>
    </message>
    <message>
        <source>&amp;Imagen lateral:</source>
        <translation>&amp;Side picture:</translation>
    </message>
    <message>
        <source>&amp;Fichero:</source>
        <translation>&amp;File:</translation>
    </message>
    <message>
        <source>El paquete está hecho. Contiene:</source>
        <translation>The package is done. It contains:</translation>
    </message>
    <message>
        <source>No contiene lo que hereda de otras soluciones: %1. Instálelas antes en el mismo servidor; sin ellas nadie podrá abrir %2.</source>
        <translation>It does not contain what it inherits from other solutions: %1. Install them first on the same server; without them nobody will be able to open %2.</translation>
    </message>
    <message>
        <source>&amp;Empaquetar</source>
        <translation>&amp;Package</translation>
    </message>
    <message>
        <source>%1 no es una imagen que se pueda leer.</source>
        <translation>%1 is no image that can be read.</translation>
    </message>
    <message>
        <source>Empaquetando %1</source>
        <translation>Packaging %1</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>&amp;Cerrar</source>
        <translation>&amp;Close</translation>
    </message>
</context>
<context>
    <name>ZCEnumList</name>
    <message>
        <source>.Ninguno</source>
        <translation>.None</translation>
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
    <message>
        <source>La sesión del escritorio no se cierra, porque hay trabajo en marcha.
Espere a que acabe, o cancélelo.</source>
        <translation>The desktop session does not end, because there is work going on.
Wait until it is done, or cancel it.</translation>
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
    <message>
        <source>El servidor tiene una versión más nueva.</source>
        <translation>The server has a newer version.</translation>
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
    <name>ZCFormulario</name>
    <message>
        <source>Error. Formulario incluido dentro de si mismo</source>
        <translation>Error. Form included in itself</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
</context>
<context>
    <name>ZCFoundInFilesModel</name>
    <message>
        <source>Fichero</source>
        <translation>File</translation>
    </message>
    <message>
        <source>Línea</source>
        <translation>Line</translation>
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
    <name>ZCGaleriaObjetos</name>
    <message>
        <source>Modo arbolado</source>
        <translation>Tree mode</translation>
    </message>
    <message>
        <source>Muestra los objetos en un árbol agrupados por funcionalidad</source>
        <translation>Shows the objects in a tree, grouped by what they are for</translation>
    </message>
    <message>
        <source>Modo lista</source>
        <translation>List mode</translation>
    </message>
    <message>
        <source>Muestra todos los objetos en una lista</source>
        <translation>Shows all objects in a list</translation>
    </message>
    <message>
        <source>Modo iconos</source>
        <translation>Icon mode</translation>
    </message>
    <message>
        <source>Muestra los objetos en una cuadrícula</source>
        <translation>Shows the objects in a grid</translation>
    </message>
    <message>
        <source>Ver ayuda</source>
        <translation>Show help</translation>
    </message>
    <message>
        <source>Crear objeto</source>
        <translation>Create object</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Documentación pendiente</source>
        <translation>Documentation pending</translation>
    </message>
</context>
<context>
    <name>ZCGaleriaObjetosModel</name>
    <message>
        <source>Datos</source>
        <translation>Data</translation>
    </message>
    <message>
        <source>Principal</source>
        <translation>Main</translation>
    </message>
    <message>
        <source>Interfaz</source>
        <translation>Interface</translation>
    </message>
    <message>
        <source>Vistas de datos</source>
        <translation>Data views</translation>
    </message>
    <message>
        <source>Búsquedas</source>
        <translation>Searches</translation>
    </message>
    <message>
        <source>Ejecución</source>
        <translation>Execution</translation>
    </message>
    <message>
        <source>Otros objetos</source>
        <translation>Other objects</translation>
    </message>
    <message>
        <source>Galería de objetos</source>
        <translation>Object gallery</translation>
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
    <message>
        <source>*.%1 </source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>&amp;Aceptar</source>
        <translation>&amp;OK</translation>
    </message>
    <message>
        <source>Herramientas</source>
        <translation>Tools</translation>
    </message>
    <message>
        <source>Mueve al portapapeles la selección</source>
        <translation>Moves the selection to the clipboard</translation>
    </message>
    <message>
        <source>Copia al portapapeles la selección</source>
        <translation>Copies the selection to the clipboard</translation>
    </message>
    <message>
        <source>Pega el contenido del portapapeles</source>
        <translation>Pastes the contents of the clipboard</translation>
    </message>
    <message>
        <source>Propiedades</source>
        <translation>Properties</translation>
    </message>
    <message>
        <source>Lapiz</source>
        <translation>Pencil</translation>
    </message>
    <message>
        <source>Pincel</source>
        <translation>Brush</translation>
    </message>
    <message>
        <source>Rellenar con color</source>
        <translation>Fill with colour</translation>
    </message>
    <message>
        <source>Goma</source>
        <translation>Eraser</translation>
    </message>
    <message>
        <source>Seleccionar color</source>
        <translation>Pick colour</translation>
    </message>
    <message>
        <source>Rectangulo</source>
        <translation>Rectangle</translation>
    </message>
    <message>
        <source>Lupa</source>
        <translation>Magnifier</translation>
    </message>
    <message>
        <source>Color izquierdo</source>
        <translation>Left colour</translation>
    </message>
    <message>
        <source>Color derecho</source>
        <translation>Right colour</translation>
    </message>
    <message>
        <source>Color transparente</source>
        <translation>Transparent colour</translation>
    </message>
    <message>
        <source>Ampliar zoom</source>
        <translation>Zoom in</translation>
    </message>
    <message>
        <source>Reducir zoom</source>
        <translation>Zoom out</translation>
    </message>
    <message>
        <source>Tamaño real</source>
        <translation>Actual size</translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Rejilla</source>
        <translation>Grid</translation>
    </message>
</context>
<context>
    <name>ZCImageEditorCanvas</name>
    <message>
        <source>Atención</source>
        <translation>Attention</translation>
    </message>
    <message>
        <source>El color especificado no pertenece a la paleta de colores de esta imagen</source>
        <translation>The specified colour does not belong to the palette of this image</translation>
    </message>
    <message>
        <source>&amp;Aceptar</source>
        <translation>&amp;OK</translation>
    </message>
</context>
<context>
    <name>ZCImageEditorDeshacer</name>
    <message>
        <source>Deshacer</source>
        <translation>Undo</translation>
    </message>
    <message>
        <source>Rehacer</source>
        <translation>Redo</translation>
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
    <message>
        <source>Destino</source>
        <translation>Destination</translation>
    </message>
    <message>
        <source>El servidor no contesta, y otros pueden haber guardado errores</source>
        <translation>The server does not answer, and others may have saved errors</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionFinPage</name>
    <message>
        <source>&lt;h1 style=&apos;margin:10px&apos;&gt;Completado el asistente de instalación de %1&lt;/h1&gt; 			  &lt;p style=&apos;margin:10px&apos;&gt;%1 ha sido instalado en su Zintra zServer. &lt;br&gt;&lt;br&gt;				Presione finalizar para cerrar el asistente.&lt;/p&gt;</source>
        <translation>&lt;h1 style=&apos;margin:10px&apos;&gt;The installation wizard of %1 has finished&lt;/h1&gt; 			  &lt;p style=&apos;margin:10px&apos;&gt;%1 has been installed on your Zintra zServer. &lt;br&gt;&lt;br&gt;				Press finish to close the wizard.&lt;/p&gt;</translation>
    </message>
    <message>
        <source>%1 no se ha instalado</source>
        <translation>%1 has not been installed</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionInicioPage</name>
    <message>
        <source>&lt;h1 style=&apos;margin:10px&apos;&gt;Bienvenido al asistente de instalación de %1&lt;/h1&gt; 				&lt;p style=&apos;margin:10px&apos;&gt;Este asistente instalará %1 en su servidor Zintra zServer.&lt;br&gt;&lt;br&gt; 				Presione siguiente para continuar.&lt;/p&gt;</source>
        <translation>&lt;h1 style=&apos;margin:10px&apos;&gt;Welcome to the installation wizard of %1&lt;/h1&gt; 				&lt;p style=&apos;margin:10px&apos;&gt;This wizard will install %1 on your Zintra zServer.&lt;br&gt;&lt;br&gt; 				Press next to continue.&lt;/p&gt;</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionInstanciasPage</name>
    <message>
        <source>Seleccione el directorio de datos para %1.</source>
        <translation>Select the data folder for %1.</translation>
    </message>
    <message>
        <source>Elegir lugar de instalación</source>
        <translation>Choose where to install</translation>
    </message>
    <message>
        <source>Elija el directorio para instalar %1</source>
        <translation>Choose the folder to install %1</translation>
    </message>
    <message>
        <source>No hace falta ningún directorio</source>
        <translation>No folder is needed</translation>
    </message>
    <message>
        <source>&amp;Instalar</source>
        <translation>&amp;Install</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionPermisosFinPage</name>
    <message>
        <source>Grupos de usuarios:</source>
        <translation>User groups:</translation>
    </message>
    <message>
        <source>&lt;h1 style=&apos;margin:10px&apos;&gt;Completado el asistente de instalación de %1&lt;/h1&gt; 			  &lt;p style=&apos;margin:10px&apos;&gt;%1 ha sido instalado en su Zintra zServer. &lt;br&gt;&lt;br&gt;			  Marque los grupos de usuarios a los que desea dar permiso para ejecutar la aplicacion.&lt;br&gt;&lt;br&gt;				Presione finalizar para cerrar el asistente.&lt;/p&gt;</source>
        <translation>&lt;h1 style=&apos;margin:10px&apos;&gt;The installation wizard of %1 has finished&lt;/h1&gt; 			  &lt;p style=&apos;margin:10px&apos;&gt;%1 has been installed on your Zintra zServer. &lt;br&gt;&lt;br&gt;			  Mark the user groups that may run the application.&lt;br&gt;&lt;br&gt;				Press finish to close the wizard.&lt;/p&gt;</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionRunPage</name>
    <message>
        <source>Instalando</source>
        <translation>Installing</translation>
    </message>
    <message>
        <source>Por favor espere mientras %1 se instala</source>
        <translation>Please wait while %1 is being installed</translation>
    </message>
</context>
<context>
    <name>ZCInstalacionWizard</name>
    <message>
        <source>Instalación de %1</source>
        <translation>Installation of %1</translation>
    </message>
    <message>
        <source>Paso %1</source>
        <translation>Step %1</translation>
    </message>
</context>
<context>
    <name>ZCInstalarPaqueteWizard</name>
    <message>
        <source>%1 ya está en el servidor. ¿Sustituirla por la de este paquete?</source>
        <translation>%1 is already on the server. Replace it by the one in this package?</translation>
    </message>
    <message>
        <source>&amp;Sustituir</source>
        <translation>&amp;Replace</translation>
    </message>
    <message>
        <source>Lo que había en el servidor se ha guardado en este equipo: %1. Para recuperarlo abra cada proyecto, y en el menú &quot;Proyecto&quot; elija &quot;Versiones apartadas...&quot;.</source>
        <translation>What was on the server has been kept on this computer: %1. To get it back, open each project and choose &quot;Versions put aside...&quot; in the menu &quot;Project&quot;.</translation>
    </message>
    <message>
        <source>En el servidor hay ya una solución que se llama %1, y ninguno de sus proyectos está en este paquete. ¿Añadirle los del paquete?</source>
        <translation>The server already has a solution named %1, and none of its projects is in this package. Add those of the package to it?</translation>
    </message>
    <message>
        <source>Tiene:
%1

Si es de otro, quedarían las dos en una: se instalan y se desinstalan juntas, con sus registros.</source>
        <translation>It has:
%1

If it is somebody else&apos;s, the two would become one: they are installed and uninstalled together, with their records.</translation>
    </message>
    <message>
        <source>%1: del %2, más nuevo que el del paquete, del %3</source>
        <translation>%1: of %2, newer than the one in the package, of %3</translation>
    </message>
    <message>
        <source>%1: del %2; el del paquete, del %3</source>
        <translation>%1: of %2; the one in the package, of %3</translation>
    </message>
    <message>
        <source>Versión del servidor: %1
Versión del paquete: %2

Se sustituyen enteros, con lo que alguien haya cambiado en ellos:
%3

Los registros se conservan. Si esta versión les quita algo, se pregunta antes.</source>
        <translation>Version on the server: %1
Version in the package: %2

These are replaced as a whole, with whatever somebody has changed in them:
%3

The records are kept. If this version takes something from them, you are asked first.</translation>
    </message>
    <message>
        <source>&amp;Añadir</source>
        <translation>&amp;Add</translation>
    </message>
</context>
<context>
    <name>ZCInstanciasSelectModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
</context>
<context>
    <name>ZCListaMapObjetosDlg</name>
    <message>
        <source>Objetos</source>
        <translation>Objects</translation>
    </message>
</context>
<context>
    <name>ZCListaMapObjetosModel</name>
    <message>
        <source>Identificador</source>
        <translation>Identifier</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Visor</source>
        <translation>Viewer</translation>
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
        <source>Mover %1</source>
        <translation>Move %1</translation>
    </message>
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
    <message>
        <source>Nueva solución...</source>
        <translation>New solution...</translation>
    </message>
    <message>
        <source>Nueva solución en este ordenador...</source>
        <translation>New solution on this computer...</translation>
    </message>
    <message>
        <source>Propiedades de la solución...</source>
        <translation>Solution properties...</translation>
    </message>
    <message>
        <source>Empaquetar solución...</source>
        <translation>Package solution...</translation>
    </message>
    <message>
        <source>Instalar un paquete...</source>
        <translation>Install a package...</translation>
    </message>
    <message>
        <source>Esquema de la solución</source>
        <translation>Diagram of the solution</translation>
    </message>
    <message>
        <source>Nuevo proyecto de datos...</source>
        <translation>New data project...</translation>
    </message>
    <message>
        <source>Nuevo proyecto de aplicación...</source>
        <translation>New application project...</translation>
    </message>
    <message>
        <source>Añadir fichero de proyecto...</source>
        <translation>Add project file...</translation>
    </message>
    <message>
        <source>Propiedades del proyecto...</source>
        <translation>Project properties...</translation>
    </message>
    <message>
        <source>Asistente de nueva tabla...</source>
        <translation>New table wizard...</translation>
    </message>
    <message>
        <source>Asistente de nuevo formulario...</source>
        <translation>New form wizard...</translation>
    </message>
    <message>
        <source>Asistente de nueva rejilla...</source>
        <translation>New grid wizard...</translation>
    </message>
    <message>
        <source>Mover a un proyecto heredado...</source>
        <translation>Move to an inherited project...</translation>
    </message>
    <message>
        <source>Actualizar</source>
        <translation>Refresh</translation>
    </message>
    <message>
        <source>Versiones apartadas...</source>
        <translation>Versions put aside...</translation>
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
        <source>Pegar adaptando</source>
        <translation>Paste adapting</translation>
    </message>
    <message>
        <source>Ficheros</source>
        <translation>Files</translation>
    </message>
    <message>
        <source>Partes</source>
        <translation>Parts</translation>
    </message>
    <message>
        <source>Buscar</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>No existe ningún script en %1.</source>
        <translation>There is no script in %1.</translation>
    </message>
    <message>
        <source>Buscar...</source>
        <translation>Search...</translation>
    </message>
    <message>
        <source>Buscar siguiente</source>
        <translation>Find next</translation>
    </message>
    <message>
        <source>Buscar anterior</source>
        <translation>Find previous</translation>
    </message>
    <message>
        <source>%1 todavía no tiene script. Se elige en el panel &quot;Propiedades&quot;: &quot;%2&quot;.</source>
        <translation>%1 has no script yet. It is chosen in the panel &quot;Properties&quot;: &quot;%2&quot;.</translation>
    </message>
    <message>
        <source>%1 se cambia en los paneles &quot;Propiedades&quot; y &quot;Partes&quot;.</source>
        <translation>%1 is changed in the panels &quot;Properties&quot; and &quot;Parts&quot;.</translation>
    </message>
    <message>
        <source>Para cambiar %1 hay que editar antes su proyecto: doble clic en &quot;Proyectos&quot;, o la llave.</source>
        <translation>To change %1, edit its project first: double click in &quot;Projects&quot;, or the key.</translation>
    </message>
    <message>
        <source>Instalar un paquete</source>
        <translation>Install a package</translation>
    </message>
    <message>
        <source>Paquetes de instalación (*.zpi);;Todos (*)</source>
        <translation>Installation packages (*.zpi);;All (*)</translation>
    </message>
    <message>
        <source>No tiene permiso para crear proyectos en %1.</source>
        <translation>You have no permission to create projects in %1.</translation>
    </message>
    <message>
        <source>Añadir fichero de proyecto</source>
        <translation>Add project file</translation>
    </message>
    <message>
        <source>Proyectos (*.zcd *.zca)</source>
        <translation>Projects (*.zcd *.zca)</translation>
    </message>
    <message>
        <source>No se puede añadir %1: no es un fichero de proyecto, está dañado, o ya está abierto.</source>
        <translation>%1 cannot be added: it is no project file, is damaged, or is already open.</translation>
    </message>
    <message>
        <source>%1 no cabe en %2, o allí hay otro que se llama igual.</source>
        <translation>%1 does not fit into %2, or there is another one with the same name.</translation>
    </message>
    <message>
        <source>Elegir un servidor</source>
        <translation>Choose a server</translation>
    </message>
    <message>
        <source>Servidor:</source>
        <translation>Server:</translation>
    </message>
    <message>
        <source>No hay ninguna versión apartada de %1.</source>
        <translation>No version of %1 has been put aside.</translation>
    </message>
    <message>
        <source>uno de %1...</source>
        <translation>one of %1...</translation>
    </message>
    <message>
        <source>Abrir %1</source>
        <translation>Open %1</translation>
    </message>
    <message>
        <source>Crear: %1</source>
        <translation>Create: %1</translation>
    </message>
    <message>
        <source>%1 no se puede abrir a la vez que %2: las dos tienen el proyecto %3. Cierre antes la que está abierta, o abra el programa otra vez para trabajar en las dos.</source>
        <translation>%1 cannot be opened together with %2: both have the project %3. Close first the one that is open, or start the program again to work on both.</translation>
    </message>
    <message>
        <source>%1 tiene proyectos que no se pueden leer: %2. Están dañados, o sus ficheros han cambiado de nombre.</source>
        <translation>%1 has projects that cannot be read: %2. They are damaged, or their files have got another name.</translation>
    </message>
    <message>
        <source>%1 está guardado.</source>
        <translation>%1 has been saved.</translation>
    </message>
    <message>
        <source>%1 está guardado en el servidor. Para probarlo en el cliente, instale la solución.</source>
        <translation>%1 has been saved on the server. To try it in the client, install the solution.</translation>
    </message>
    <message>
        <source>Soluciones compartidas del servidor</source>
        <translation>Shared solutions of the server</translation>
    </message>
    <message>
        <source>Ay&amp;uda</source>
        <translation>&amp;Help</translation>
    </message>
    <message>
        <source>Acerca de...</source>
        <translation>About...</translation>
    </message>
    <message>
        <source>Buscando errores en %1</source>
        <translation>Looking for errors in %1</translation>
    </message>
    <message>
        <source>%1: no tiene el marco AUTOEXEC, y se abrirá una ventana vacía</source>
        <translation>%1: it has no frame AUTOEXEC, and an empty window will open</translation>
    </message>
    <message>
        <source>y %1 más</source>
        <translation>and %1 more</translation>
    </message>
    <message>
        <source>Hay errores. Si instala %1 así, los encontrarán sus usuarios.</source>
        <translation>There are errors. If you install %1 like this, its users will meet them.</translation>
    </message>
    <message>
        <source>Instalar de todos modos</source>
        <translation>Install all the same</translation>
    </message>
    <message>
        <source>Ver los errores</source>
        <translation>Show the errors</translation>
    </message>
    <message>
        <source>No instalar</source>
        <translation>Do not install</translation>
    </message>
    <message>
        <source>Instalar %1</source>
        <translation>Install %1</translation>
    </message>
    <message>
        <source>%1, de %2</source>
        <translation>%1, from %2</translation>
    </message>
    <message>
        <source>Lo que dejó paso a otra versión:</source>
        <translation>What gave way to another version:</translation>
    </message>
    <message>
        <source>%1 se llama ahora %2, pero estos scripts todavía dicen %1: %3. «Ver &gt; Buscar» lo reemplaza, salvo en fórmulas.</source>
        <translation>%1 is called %2 now, but these scripts still say %1: %3. &quot;Ver &gt; Buscar&quot; replaces it, except in formulas.</translation>
    </message>
    <message>
        <source>%1 se llama ahora %2. Estos scripts dicen %1: %3. Puede ser el de otros que siguen llamándolo así (%4): mire cada lugar antes de cambiarlo.</source>
        <translation>%1 is now called %2. These scripts say %1: %3. That may be the one of others that still call it so (%4): look at each place before you change it.</translation>
    </message>
    <message>
        <source>También se ha guardado lo que cambió a la vez en: %1.</source>
        <translation>What has changed together with it has been saved, too, in: %1.</translation>
    </message>
    <message>
        <source>Eliminar proyecto...</source>
        <translation>Delete project...</translation>
    </message>
    <message>
        <source>Eliminar solución...</source>
        <translation>Delete solution...</translation>
    </message>
    <message>
        <source>Eliminar proyecto</source>
        <translation>Delete project</translation>
    </message>
    <message>
        <source>Eliminar solución</source>
        <translation>Delete solution</translation>
    </message>
    <message>
        <source>Lo echarán en falta, pues lo heredan:</source>
        <translation>These inherit it, and will miss it:</translation>
    </message>
    <message>
        <source>%1 no se elimina: está instalado en el servidor, con sus registros. «zadmin desinstala %2» quita de allí la solución, y los borra.</source>
        <translation>%1 is not deleted: it is installed on the server, with its records. &quot;zadmin desinstala %2&quot; takes the solution away there, and deletes them.</translation>
    </message>
    <message>
        <source>No tiene permiso para eliminar proyectos de %1.</source>
        <translation>You have no permission to delete projects of %1.</translation>
    </message>
    <message>
        <source>¿Eliminar %1 para siempre, con todo lo que contiene?</source>
        <translation>Delete %1 for good, with all that it contains?</translation>
    </message>
    <message>
        <source>Nadie podrá abrirlo ya en el cliente.</source>
        <translation>Nobody will be able to open it in the client any more.</translation>
    </message>
    <message>
        <source>%1 no se elimina: está instalada en el servidor, con sus registros. «zadmin desinstala %1» la quita de allí, y los borra.</source>
        <translation>%1 is not deleted: it is installed on the server, with its records. &quot;zadmin desinstala %1&quot; takes it away there, and deletes them.</translation>
    </message>
    <message>
        <source>¿Eliminar %1 para siempre, con todos sus proyectos?</source>
        <translation>Delete %1 for good, with all its projects?</translation>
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
    <name>ZCMainWindowMapMDI</name>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>Cerrar todas</source>
        <translation>Close all</translation>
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
    <name>ZCMapCajaHerenciaModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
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
    <message>
        <source>«%1» sigue siendo «%2» en otro idioma. El globo los muestra todos</source>
        <translation>«%1» is still «%2» in another language. The globe shows all of them</translation>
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
    <name>ZCMapFormularioEditView</name>
    <message>
        <source>Cortar</source>
        <translation>Cut</translation>
    </message>
    <message>
        <source>Aplicar layouts</source>
        <translation>Apply layouts</translation>
    </message>
    <message>
        <source> (%1)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ctrl+Return</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Previsualizar</source>
        <translation>Preview</translation>
    </message>
    <message>
        <source>End</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Visualización</source>
        <translation>Display</translation>
    </message>
    <message>
        <source>Edición</source>
        <translation>Edition</translation>
    </message>
    <message>
        <source>E&amp;ntrada</source>
        <translation>I&amp;nput</translation>
    </message>
    <message>
        <source>&amp;Contenedores</source>
        <translation>&amp;Containers</translation>
    </message>
    <message>
        <source>&amp;Layouts</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Widgets &amp;JavaScript</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nuevo control</source>
        <translation>New control</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Controles SVG</source>
        <translation>SVG controls</translation>
    </message>
</context>
<context>
    <name>ZCMapInformeEditView</name>
    <message>
        <source>Nuevo control</source>
        <translation>New control</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
</context>
<context>
    <name>ZCMapInstruccionEditor</name>
    <message>
        <source>Shift+F4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Parámetros</source>
        <translation>Parameters</translation>
    </message>
    <message>
        <source>%1 (opcional)</source>
        <translation>%1 (optional)</translation>
    </message>
    <message>
        <source>Elija qué hace la línea: escriba las primeras letras del comando, o pulse el botón (%1) para buscarlo por grupos o con otras palabras, como &quot;si&quot; o &quot;bucle&quot;.</source>
        <translation>Choose what the line does: type the first letters of the command, or press the button (%1) to look for it in its group or by other words, such as &quot;condition&quot; or &quot;loop&quot;.</translation>
    </message>
    <message>
        <source>El tipo se cambia en las propiedades de la variable</source>
        <translation>The type is changed in the properties of the variable</translation>
    </message>
    <message>
        <source>En un campo se entienden los números con punto decimal, y las fechas como 31/12/2026 o 2026-12-31. Los demás se leen antes con una fórmula: toNumber(texto, &quot;,&quot;) o toDate(texto, formato).</source>
        <translation>A field understands numbers with a decimal point, and dates like 31/12/2026 or 2026-12-31. Read others by a formula first: toNumber(text, &quot;,&quot;) or toDate(text, format).</translation>
    </message>
    <message>
        <source>Mientras se recorren sus filas se pueden ejecutar otras órdenes en la misma conexión, como un UPDATE; no en el modo sólo avanzar, que pierde entonces las que faltan.</source>
        <translation>While its rows are walked through, other statements can run on the same connection, such as an UPDATE; but not in forward-only mode, which then loses the remaining ones.</translation>
    </message>
    <message>
        <source>Si otra ficha tiene ya su código, y la tabla da los códigos, recibe el siguiente. Para conservar números antiguos, pregunte antes con &quot;¿Ya existe en el índice?&quot;.</source>
        <translation>If another record has its code already, and the table gives the codes, it gets the next one. To keep old numbers, ask first with &quot;Does it already exist in the index?&quot;.</translation>
    </message>
    <message>
        <source>La copia lleva también los totales de la ficha. Si va a ser una ficha nueva, póngalos a 0 antes de darla de alta, o no serán la suma de lo suyo.</source>
        <translation>The copy takes the record&apos;s totals along, too. If it is to be a new record, set them to 0 before you add it, or they will not be the sum of what belongs to it.</translation>
    </message>
    <message>
        <source>Otro usuario, o el mismo proceso lanzado dos veces, puede haber cambiado una ficha desde que se eligió. Lo que no ha de hacerse dos veces, como una factura, se pregunta aquí dentro otra vez, con un &quot;If&quot;.</source>
        <translation>Another user, or the same process started twice, may have changed a record since it was chosen. What must not be done twice, such as an invoice, is asked for again in here, with an &quot;If&quot;.</translation>
    </message>
    <message>
        <source>Las variables llegan a cada ficha con lo que dejó la anterior. La que ha de empezar de nuevo con cada una, como una suma de sus plurales, se pone a 0 al principio del bloque.</source>
        <translation>Variables reach each record with what the one before has left in them. One that has to begin anew with each, such as a sum of its plurals, is set to 0 at the beginning of the block.</translation>
    </message>
    <message>
        <source>Selecciona el lugar: si después se ordena o se filtra la lista, la ficha seleccionada es la que haya entonces en él.</source>
        <translation>Selects the place: when the list is sorted or filtered afterwards, the selected record is the one that stands there then.</translation>
    </message>
</context>
<context>
    <name>ZCMapInstruccionesEditView</name>
    <message>
        <source>Instrucción</source>
        <translation>Instruction</translation>
    </message>
    <message>
        <source>Ctrl+Enter</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ctrl+Return</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ins</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Instrucciones</source>
        <translation>Instructions</translation>
    </message>
    <message>
        <source>Añadir línea</source>
        <translation>Add line</translation>
    </message>
    <message>
        <source>Insertar línea</source>
        <translation>Insert line</translation>
    </message>
    <message>
        <source>Insertar línea (%1 ó %2)</source>
        <translation>Insert line (%1 or %2)</translation>
    </message>
    <message>
        <source>Borrar línea</source>
        <translation>Delete line</translation>
    </message>
    <message>
        <source>Activar/Desactivar línea</source>
        <translation>Enable/Disable line</translation>
    </message>
    <message>
        <source>Expandir todo el árbol</source>
        <translation>Expand the whole tree</translation>
    </message>
    <message>
        <source>Contraer todo el árbol</source>
        <translation>Collapse the whole tree</translation>
    </message>
    <message>
        <source>Expandir rama</source>
        <translation>Expand branch</translation>
    </message>
    <message>
        <source>Contraer rama</source>
        <translation>Collapse branch</translation>
    </message>
    <message>
        <source>Seleccionar todo</source>
        <translation>Select all</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Imprimir a fichero pdf</source>
        <translation>Print to PDF file</translation>
    </message>
    <message>
        <source>Conmutar punto de interrupción</source>
        <translation>Toggle breakpoint</translation>
    </message>
    <message>
        <source>Eliminar todos los puntos de interrupción</source>
        <translation>Delete all breakpoints</translation>
    </message>
    <message>
        <source>%1 de %2</source>
        <translation>%1 of %2</translation>
    </message>
    <message>
        <source>Instrucción | Origen - </source>
        <translation>Instruction | Origin - </translation>
    </message>
    <message>
        <source>%1 añade la primera línea.
Debajo se elige después qué hace.</source>
        <translation>%1 adds the first line.
What it does is then chosen below.</translation>
    </message>
    <message>
        <source>Aquí parará el cliente en modo depuración (zclient --debug), una vez que la solución esté guardada e instalada.</source>
        <translation>The client in debug mode (zclient --debug) will stop here, once the solution has been saved and installed.</translation>
    </message>
</context>
<context>
    <name>ZCMapInstruccionesModel</name>
    <message>
        <source>Descripcion</source>
        <translation>Description</translation>
    </message>
    <message>
        <source>Comando</source>
        <translation>Command</translation>
    </message>
    <message>
        <source>Parámetro %1</source>
        <translation>Parameter %1</translation>
    </message>
    <message>
        <source>Modificar %1</source>
        <translation>Modify %1</translation>
    </message>
    <message>
        <source>La variable %1 es de tipo &quot;%2&quot; y no sirve aquí</source>
        <translation>The variable %1 is of type &quot;%2&quot; and cannot be used here</translation>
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
    <message>
        <source>%1 ya no se calcula, pero tampoco se puede escribir en: %2. Si ha de escribirse, vacíe allí «Sólo lectura» en las propiedades de su control</source>
        <translation>%1 is not computed any more, but cannot be written in: %2. If people are to write it, empty «Read only» there in the properties of its control</translation>
    </message>
    <message>
        <source>%1 guarda desde ahora el día y la hora, pero solo se escribe uno de los dos en: %2. Elija allí «Edición Fecha/Hora» como tipo de su control</source>
        <translation>%1 keeps day and hour from now on, but only one of them can be written in: %2. Choose «Date/Time editor» there as the type of its control</translation>
    </message>
    <message>
        <source>%1 queda en «Sólo lectura»: quien lo corrigiera ahí pasaría a otra ficha de %2. Si se ha de elegir por él, vacíe «Sólo lectura»</source>
        <translation>%1 becomes «Read only»: whoever corrected it there would go over to another record of %2. If people are to choose by it, empty «Read only»</translation>
    </message>
</context>
<context>
    <name>ZCMapRejillaEditView</name>
    <message>
        <source>Añadir columna</source>
        <translation>Add column</translation>
    </message>
    <message>
        <source>Mostrar/Ocultar cambiar alto de filas</source>
        <translation>Show/Hide changing the height of rows</translation>
    </message>
    <message>
        <source>Alto de título</source>
        <translation>Title height</translation>
    </message>
    <message>
        <source>Ancho de título</source>
        <translation>Title width</translation>
    </message>
    <message>
        <source>Ancho de contenido</source>
        <translation>Content width</translation>
    </message>
    <message>
        <source>Redimensionar ancho %1</source>
        <translation>Change width %1</translation>
    </message>
    <message>
        <source>Redimensionar alto %1</source>
        <translation>Change height %1</translation>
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
    <name>ZCMapTablaEditView</name>
    <message>
        <source>Tablas</source>
        <translation>Tables</translation>
    </message>
    <message>
        <source>Nuevo campo</source>
        <translation>New field</translation>
    </message>
    <message>
        <source>Nuevo enlace a maestro</source>
        <translation>New link to a master</translation>
    </message>
    <message>
        <source>Nuevo enlace a estatica</source>
        <translation>New link to a static table</translation>
    </message>
    <message>
        <source>Nuevo índice</source>
        <translation>New index</translation>
    </message>
    <message>
        <source>Nuevo índice del campo</source>
        <translation>New index of the field</translation>
    </message>
    <message>
        <source>Nueva actualización</source>
        <translation>New update</translation>
    </message>
    <message>
        <source>Nuevo trigger</source>
        <translation>New trigger</translation>
    </message>
    <message>
        <source>Borrar subobjeto</source>
        <translation>Delete sub-object</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Imprimir a fichero pdf</source>
        <translation>Print to PDF file</translation>
    </message>
    <message>
        <source>Triggers</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Esta tabla ya tiene definidos todos los tipos de trigger disponibles</source>
        <translation>This table already has all available kinds of triggers</translation>
    </message>
    <message>
        <source>Seleccione el tipo de trigger:</source>
        <translation>Select the kind of trigger:</translation>
    </message>
</context>
<context>
    <name>ZCMapTablaEstaticaEditView</name>
    <message>
        <source>Tablas estaticas</source>
        <translation>Static tables</translation>
    </message>
    <message>
        <source>Nuevo ítem</source>
        <translation>New item</translation>
    </message>
    <message>
        <source>Borrar subobjeto</source>
        <translation>Delete sub-object</translation>
    </message>
    <message>
        <source>Una tabla estática tiene 35 ítems como mucho: cada uno se guarda como un solo carácter. Si hacen falta más, cree una tabla con ellos.</source>
        <translation>A static table has 35 items at most: each of them is stored as a single character. If more are needed, create a table with them.</translation>
    </message>
</context>
<context>
    <name>ZCMapTablaEstaticaModel</name>
    <message>
        <source>Dibujo</source>
        <translation>Drawing</translation>
    </message>
</context>
<context>
    <name>ZCMapTablaModel</name>
    <message>
        <source>%1 Indice: %2</source>
        <translation>%1 Index: %2</translation>
    </message>
    <message>
        <source>Tipo</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Long.</source>
        <translation>Len.</translation>
    </message>
    <message>
        <source>Enlace</source>
        <translation>Link</translation>
    </message>
</context>
<context>
    <name>ZCMapTitanGridEditView</name>
    <message>
        <source>Añadir columna</source>
        <translation>Add column</translation>
    </message>
    <message>
        <source>Ajustar tamaño</source>
        <translation>Fit size</translation>
    </message>
    <message>
        <source>Redimensionar ancho columnas %1</source>
        <translation>Change column widths %1</translation>
    </message>
    <message>
        <source>Agrupar %1</source>
        <translation>Group %1</translation>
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
    <message>
        <source>&amp;Alta de ficha</source>
        <translation>&amp;New record</translation>
    </message>
    <message>
        <source>Permite dar de alta una ficha de la tabla seleccionada</source>
        <translation>Adds a record to the selected table</translation>
    </message>
    <message>
        <source>Ins</source>
        <translation>Ins</translation>
    </message>
    <message>
        <source>&amp;Modificación de ficha</source>
        <translation>&amp;Edit record</translation>
    </message>
    <message>
        <source>Permite modificar una ficha de la tabla seleccionada</source>
        <translation>Changes a record of the selected table</translation>
    </message>
    <message>
        <source>&amp;Baja de ficha</source>
        <translation>&amp;Delete record</translation>
    </message>
    <message>
        <source>Permite dar de baja las fichas seleccionadas de la tabla seleccionada</source>
        <translation>Deletes the selected records of the selected table</translation>
    </message>
    <message>
        <source>&amp;Invertir</source>
        <translation>&amp;Reverse</translation>
    </message>
    <message>
        <source>Invertir</source>
        <translation>Reverse</translation>
    </message>
    <message>
        <source>Invierte registros de una lista</source>
        <translation>Reverses the order of a list</translation>
    </message>
    <message>
        <source>&amp;Filtrar</source>
        <translation>&amp;Filter</translation>
    </message>
    <message>
        <source>Filtrar</source>
        <translation>Filter</translation>
    </message>
    <message>
        <source>Filtra registros de una lista</source>
        <translation>Filters the records of a list</translation>
    </message>
    <message>
        <source>Ctrl+F3</source>
        <translation>Ctrl+F3</translation>
    </message>
    <message>
        <source>&amp;Ordenar</source>
        <translation>&amp;Sort</translation>
    </message>
    <message>
        <source>Ordenar</source>
        <translation>Sort</translation>
    </message>
    <message>
        <source>Ordena registros de una lista</source>
        <translation>Sorts the records of a list</translation>
    </message>
    <message>
        <source>&amp;Partir</source>
        <translation>S&amp;plit</translation>
    </message>
    <message>
        <source>Partir</source>
        <translation>Split</translation>
    </message>
    <message>
        <source>Parte la lista en dos sublistas</source>
        <translation>Splits the list into two</translation>
    </message>
    <message>
        <source>Ctrl+F5</source>
        <translation>Ctrl+F5</translation>
    </message>
    <message>
        <source>&amp;Multipartir</source>
        <translation>Split into &amp;many</translation>
    </message>
    <message>
        <source>Multipartir</source>
        <translation>Split into many</translation>
    </message>
    <message>
        <source>Multiparte la lista en varias sublistas</source>
        <translation>Splits the list into several</translation>
    </message>
    <message>
        <source>Q&amp;uitar de la lista el seleccionado</source>
        <translation>&amp;Take selected off the list</translation>
    </message>
    <message>
        <source>Quitar de la lista</source>
        <translation>Take off the list</translation>
    </message>
    <message>
        <source>Quita de la lista el elemento seleccionado</source>
        <translation>Takes the selected record off the list</translation>
    </message>
    <message>
        <source>&amp;Campos duplicados...</source>
        <translation>&amp;Duplicate fields...</translation>
    </message>
    <message>
        <source>Campos duplicados</source>
        <translation>Duplicate fields</translation>
    </message>
    <message>
        <source>Crea una lista con los que tengan un campo idéntico</source>
        <translation>Makes a list of those that have a field in common</translation>
    </message>
    <message>
        <source>&amp;Modificar campo...</source>
        <translation>&amp;Change field...</translation>
    </message>
    <message>
        <source>Modificar campo</source>
        <translation>Change field</translation>
    </message>
    <message>
        <source>Modifica un campo en todas las fichas de la lista</source>
        <translation>Changes a field in all records of the list</translation>
    </message>
    <message>
        <source>M&amp;odificar campo si...</source>
        <translation>C&amp;hange field if...</translation>
    </message>
    <message>
        <source>Modifica un campo en todas las fichas de la lista que cumplan una condición</source>
        <translation>Changes a field in all records of the list that meet a condition</translation>
    </message>
    <message>
        <source>&amp;Generar vista con los seleccionados</source>
        <translation>&amp;View of those selected</translation>
    </message>
    <message>
        <source>Generar vista con los seleccionados</source>
        <translation>View of those selected</translation>
    </message>
    <message>
        <source>Genera vista con los registros seleccionados</source>
        <translation>Opens a view with the selected records</translation>
    </message>
    <message>
        <source>&amp;Maestros...</source>
        <translation>&amp;Masters...</translation>
    </message>
    <message>
        <source>Crea una nueva lista con las fichas de los maestros</source>
        <translation>Makes a new list with the records of the masters</translation>
    </message>
    <message>
        <source>&amp;Plurales</source>
        <translation>&amp;Plurals</translation>
    </message>
    <message>
        <source>Presenta plurales de la ficha</source>
        <translation>Shows the plurals of the record</translation>
    </message>
    <message>
        <source>F4</source>
        <translation>F4</translation>
    </message>
    <message>
        <source>Plurales de &amp;todos...</source>
        <translation>Plurals of &amp;all...</translation>
    </message>
    <message>
        <source>Presenta plurales de todas las fichas</source>
        <translation>Shows the plurals of all records</translation>
    </message>
    <message>
        <source>Enviar seleccionadas a la cesta</source>
        <translation>Send selected to the basket</translation>
    </message>
    <message>
        <source>Envía las fichas seleccionadas a la cesta</source>
        <translation>Sends the selected records to the basket</translation>
    </message>
    <message>
        <source>Enviar todas a la cesta</source>
        <translation>Send all to the basket</translation>
    </message>
    <message>
        <source>Envía todas las fichas de la lista a la cesta</source>
        <translation>Sends all records of the list to the basket</translation>
    </message>
    <message>
        <source>Abrir cestas</source>
        <translation>Open baskets</translation>
    </message>
    <message>
        <source>Abre las cestas de la tabla en curso</source>
        <translation>Opens the baskets of the current table</translation>
    </message>
    <message>
        <source>&amp;Generar vista con otro visor</source>
        <translation>View with another v&amp;iewer</translation>
    </message>
    <message>
        <source>Generar vista de toda la lista con otro visor</source>
        <translation>View of the whole list with another viewer</translation>
    </message>
    <message>
        <source>Exportar a &amp;Xml</source>
        <translation>Export to &amp;XML</translation>
    </message>
    <message>
        <source>Exportar xml</source>
        <translation>Export XML</translation>
    </message>
    <message>
        <source>&amp;Imprimir</source>
        <translation>&amp;Print</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>&amp;Exportar a pdf</source>
        <translation>E&amp;xport to PDF</translation>
    </message>
    <message>
        <source>Exportar a pdf</source>
        <translation>Export to PDF</translation>
    </message>
    <message>
        <source>Exportar a fichero pdf</source>
        <translation>Export to a PDF file</translation>
    </message>
    <message>
        <source>&amp;Restaurar configuración</source>
        <translation>&amp;Restore settings</translation>
    </message>
    <message>
        <source>Restaurar configuración</source>
        <translation>Restore settings</translation>
    </message>
    <message>
        <source>Restaurar configuración de la disposición de la rejilla</source>
        <translation>Restores the layout of the grid</translation>
    </message>
    <message>
        <source>&amp;Guardar configuración</source>
        <translation>&amp;Save settings</translation>
    </message>
    <message>
        <source>Guardar configuración</source>
        <translation>Save settings</translation>
    </message>
    <message>
        <source>Guardar configuración de la disposición de la rejilla</source>
        <translation>Saves the layout of the grid</translation>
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
    <name>ZCMimeDataMap</name>
    <message>
        <source>Son demasiados objetos para copiarlos de una vez: caben %1. En el portapapeles sigue lo que había.</source>
        <translation>There are too many objects to be copied at once: there is room for %1. The clipboard has what it had.</translation>
    </message>
    <message>
        <source>Son demasiadas carpetas para copiarlas de una vez. En el portapapeles sigue lo que había.</source>
        <translation>There are too many folders to be copied at once. The clipboard has what it had.</translation>
    </message>
    <message>
        <source>No se ha pegado nada: lo que hay en el portapapeles está dañado o es de otra versión.</source>
        <translation>Nothing has been pasted: what the clipboard has is damaged or from another version.</translation>
    </message>
    <message>
        <source>No se ha pegado nada: lo que hay en el portapapeles está dañado.</source>
        <translation>Nothing has been pasted: what the clipboard has is damaged.</translation>
    </message>
    <message>
        <source>No se ha pegado nada: lo que hay en el portapapeles no puede ir en este sitio.</source>
        <translation>Nothing has been pasted: what the clipboard has cannot go to this place.</translation>
    </message>
    <message>
        <source>No se ha pegado nada: el sitio en que se iba a pegar ya no existe.</source>
        <translation>Nothing has been pasted: the place for it no longer exists.</translation>
    </message>
    <message>
        <source>Resolución de identificadores</source>
        <translation>Resolution of identifiers</translation>
    </message>
    <message>
        <source>Los objetos pegados tienen referencias sin resolver.
Si lo desea, puede elegir los objetos que las sustituyen.</source>
        <translation>The pasted objects have unresolved references.
If you like, you can choose the objects that replace them.</translation>
    </message>
</context>
<context>
    <name>ZCMultiFileDirModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Tamaño comprimido</source>
        <translation>Compressed size</translation>
    </message>
    <message>
        <source>Tamaño real</source>
        <translation>Actual size</translation>
    </message>
    <message>
        <source>Modificado</source>
        <translation>Modified</translation>
    </message>
</context>
<context>
    <name>ZCNCReportDatasourceControlTablaProceso</name>
    <message>
        <source>Identificador para tabla de Zintra</source>
        <translation>Identifier for Zintra table</translation>
    </message>
    <message>
        <source>Padre del origen de datos</source>
        <translation>Parent of the data source</translation>
    </message>
    <message>
        <source>Proceso del origen de datos</source>
        <translation>Process of the data source</translation>
    </message>
    <message>
        <source>.Ninguna</source>
        <translation>.None</translation>
    </message>
    <message>
        <source>.Ninguno</source>
        <translation>.None</translation>
    </message>
    <message>
        <source>%1 [%2]</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCNetworkCookieJar</name>
    <message>
        <source>Siempre</source>
        <translation>Always</translation>
    </message>
    <message>
        <source>Nunca</source>
        <translation>Never</translation>
    </message>
    <message>
        <source>Solo de sitios a los que navege</source>
        <translation>Only from sites that I navigate to</translation>
    </message>
    <message>
        <source>Que expire</source>
        <translation>They expire</translation>
    </message>
    <message>
        <source>Salir de la aplicación</source>
        <translation>The application ends</translation>
    </message>
    <message>
        <source>Tiempo límite &gt;= 90 días</source>
        <translation>Time limit &gt;= 90 days</translation>
    </message>
</context>
<context>
    <name>ZCNuevaRejillaCamposPage</name>
    <message>
        <source>Columnas</source>
        <translation>Columns</translation>
    </message>
    <message>
        <source>Campos disponibles:</source>
        <translation>Available fields:</translation>
    </message>
    <message>
        <source>Añadir</source>
        <translation>Add</translation>
    </message>
    <message>
        <source>Quitar</source>
        <translation>Remove</translation>
    </message>
    <message>
        <source>Añadir todos</source>
        <translation>Add all</translation>
    </message>
    <message>
        <source>Quitar todos</source>
        <translation>Remove all</translation>
    </message>
    <message>
        <source>Subir</source>
        <translation>Up</translation>
    </message>
    <message>
        <source>Bajar</source>
        <translation>Down</translation>
    </message>
</context>
<context>
    <name>ZCNuevaRejillaEstilosPage</name>
    <message>
        <source>Colores</source>
        <translation>Colours</translation>
    </message>
    <message>
        <source>Estilos</source>
        <translation>Styles</translation>
    </message>
    <message>
        <source>Vista previa</source>
        <translation>Preview</translation>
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
</context>
<context>
    <name>ZCNuevaRejillaFinPage</name>
    <message>
        <source>Pulse finalizar para crear la rejilla:</source>
        <translation>Press finish to create the grid:</translation>
    </message>
    <message>
        <source>Esta rejilla no tiene columnas: elíjalas con «Atrás», o no se verá nada en ella.</source>
        <translation>This grid has no columns: choose them with &quot;Back&quot;, or nothing will be seen in it.</translation>
    </message>
    <message>
        <source>alta</source>
        <translation>adding</translation>
    </message>
    <message>
        <source>modificación</source>
        <translation>changing</translation>
    </message>
    <message>
        <source>baja</source>
        <translation>deleting</translation>
    </message>
    <message>
        <source>Le falta el formulario de: %1. Cree uno con el asistente de formularios, y elíjalo en «Propiedades» de la rejilla.</source>
        <translation>It lacks the form for: %1. Make one with the form wizard, and choose it in &quot;Properties&quot; of the grid.</translation>
    </message>
</context>
<context>
    <name>ZCNuevaRejillaInicioPage</name>
    <message>
        <source>Tabla:</source>
        <translation>Table:</translation>
    </message>
    <message>
        <source>Nombre:</source>
        <translation>Name:</translation>
    </message>
    <message>
        <source>Formularios</source>
        <translation>Forms</translation>
    </message>
    <message>
        <source>Alta:</source>
        <translation>Add:</translation>
    </message>
    <message>
        <source>Modificación:</source>
        <translation>Modify:</translation>
    </message>
    <message>
        <source>Baja:</source>
        <translation>Delete:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaRejillaWizard</name>
    <message>
        <source>Asistente de nueva rejilla</source>
        <translation>New grid wizard</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionCajasPage</name>
    <message>
        <source>Nombre del proyecto: %1</source>
        <translation>Name of the project: %1</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionCajasSharedPage</name>
    <message>
        <source>Proyectos heredables de soluciones compartidas:</source>
        <translation>Inheritable projects of shared solutions:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionFinPage</name>
    <message>
        <source>Pulse finalizar para crear la solución:</source>
        <translation>Press finish to create the solution:</translation>
    </message>
    <message>
        <source>Generada con la plantilla: </source>
        <translation>Made with the template: </translation>
    </message>
    <message>
        <source>Nombre del proyecto de datos:</source>
        <translation>Name of the data project:</translation>
    </message>
    <message>
        <source>Nombre del proyecto de aplicación:</source>
        <translation>Name of the application project:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionIdiomasPage</name>
    <message>
        <source>Idiomas:</source>
        <translation>Languages:</translation>
    </message>
    <message>
        <source>Selección de nuevo idioma:</source>
        <translation>Selection of a new language:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionInicioPage</name>
    <message>
        <source>Local</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Compartido</source>
        <translation>Shared</translation>
    </message>
    <message>
        <source>Nombre:</source>
        <translation>Name:</translation>
    </message>
    <message>
        <source>Servidor:</source>
        <translation>Server:</translation>
    </message>
    <message>
        <source>Estilos</source>
        <translation>Styles</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionPlantillasPage</name>
    <message>
        <source>Solución vacía</source>
        <translation>Empty solution</translation>
    </message>
    <message>
        <source>Un proyecto de datos</source>
        <translation>A data project</translation>
    </message>
    <message>
        <source>Un proyecto de aplicación</source>
        <translation>An application project</translation>
    </message>
    <message>
        <source>Un proyecto de datos y otro de aplicación</source>
        <translation>A data project and an application project</translation>
    </message>
    <message>
        <source>Plantillas:</source>
        <translation>Templates:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaSolucionWizard</name>
    <message>
        <source>Asistente de nueva solución</source>
        <translation>New solution wizard</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaCamposPage</name>
    <message>
        <source>Campos a crear</source>
        <translation>Fields to create</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Índice</source>
        <translation>Index</translation>
    </message>
    <message>
        <source>Observaciones</source>
        <translation>Remarks</translation>
    </message>
    <message>
        <source>Foto</source>
        <translation>Photo</translation>
    </message>
    <message>
        <source>Teléfono</source>
        <translation>Telephone</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaClaveArbolPage</name>
    <message>
        <source>2 bytes - 1 a 3 caracteres</source>
        <translation>2 bytes - 1 to 3 characters</translation>
    </message>
    <message>
        <source>4 bytes - 1 a 6</source>
        <translation>4 bytes - 1 to 6</translation>
    </message>
    <message>
        <source>6 bytes - 1 a 9</source>
        <translation>6 bytes - 1 to 9</translation>
    </message>
    <message>
        <source>8 bytes - 1 a 12</source>
        <translation>8 bytes - 1 to 12</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaClaveMaestroPage</name>
    <message>
        <source>1 bytes - 255</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2 bytes - 65.535</source>
        <translation>2 bytes - 65,535</translation>
    </message>
    <message>
        <source>3 bytes - 16,7 millones</source>
        <translation>3 bytes - 16.7 million</translation>
    </message>
    <message>
        <source>4 bytes - 4.000 millones</source>
        <translation>4 bytes - 4,000 million</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaClavePage</name>
    <message>
        <source>Datos de la clave</source>
        <translation>Key data</translation>
    </message>
    <message>
        <source>Tabla de datos padre:</source>
        <translation>Parent data table:</translation>
    </message>
    <message>
        <source>Nombre del campo:</source>
        <translation>Name of the field:</translation>
    </message>
    <message>
        <source>Código</source>
        <translation>Code</translation>
    </message>
    <message>
        <source>Nombre del indice:</source>
        <translation>Name of the index:</translation>
    </message>
    <message>
        <source>&amp;Numeración automática</source>
        <translation>&amp;Automatic numbering</translation>
    </message>
    <message>
        <source>Longitud / Rango</source>
        <translation>Length / Range</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaClaveSubmaestroPage</name>
    <message>
        <source>1 bytes - 255</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2 bytes - 65.535</source>
        <translation>2 bytes - 65,535</translation>
    </message>
    <message>
        <source>3 bytes - 16,7 millones</source>
        <translation>3 bytes - 16.7 million</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaDescripcionPage</name>
    <message>
        <source>Datos de la descripción</source>
        <translation>Description data</translation>
    </message>
    <message>
        <source>Nombre del campo:</source>
        <translation>Name of the field:</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Índice alfabético</source>
        <translation>Alphabetic index</translation>
    </message>
    <message>
        <source>Alfabético</source>
        <translation>Alphabetic</translation>
    </message>
    <message>
        <source>Índice de palabras</source>
        <translation>Word index</translation>
    </message>
    <message>
        <source>Palabras</source>
        <translation>Words</translation>
    </message>
    <message>
        <source>Índice de trozos de palabras</source>
        <translation>Word part index</translation>
    </message>
    <message>
        <source>Trozos de palabras</source>
        <translation>Word parts</translation>
    </message>
    <message>
        <source>Nombre del indice:</source>
        <translation>Name of the index:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaEnlacesPage</name>
    <message>
        <source>Tablas maestras:</source>
        <translation>Master tables:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaFinPage</name>
    <message>
        <source>Pulse finalizar para crear la tabla:</source>
        <translation>Press finish to create the table:</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaInicioPage</name>
    <message>
        <source>Nombre plural:</source>
        <translation>Plural name:</translation>
    </message>
    <message>
        <source>Nombre singular:</source>
        <translation>Singular name:</translation>
    </message>
    <message>
        <source>Tipo de tabla:</source>
        <translation>Kind of table:</translation>
    </message>
    <message>
        <source>Maestro normal con clave numérica</source>
        <translation>Normal master with numeric key</translation>
    </message>
    <message>
        <source>Submaestro</source>
        <translation>Submaster</translation>
    </message>
    <message>
        <source>Maestro con clave arbolada</source>
        <translation>Master with tree key</translation>
    </message>
    <message>
        <source>Histórico</source>
        <translation>History</translation>
    </message>
    <message>
        <source>Maestro de extensión</source>
        <translation>Extension master</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaMaestroExtensionPage</name>
    <message>
        <source>Otros índices</source>
        <translation>Other indices</translation>
    </message>
    <message>
        <source>Índice alfabético</source>
        <translation>Alphabetic index</translation>
    </message>
    <message>
        <source>Índice de palabras</source>
        <translation>Word index</translation>
    </message>
    <message>
        <source>Índice de trozos de palabras</source>
        <translation>Word part index</translation>
    </message>
</context>
<context>
    <name>ZCNuevaTablaWizard</name>
    <message>
        <source>Alfabético</source>
        <translation>Alphabetic</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Observaciones</source>
        <translation>Remarks</translation>
    </message>
    <message>
        <source>Foto</source>
        <translation>Photo</translation>
    </message>
    <message>
        <source>Teléfono</source>
        <translation>Telephone</translation>
    </message>
    <message>
        <source>Asistente de nueva tabla</source>
        <translation>New table wizard</translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioControlesPage</name>
    <message>
        <source>Bloque %1</source>
        <translation>Block %1</translation>
    </message>
    <message>
        <source>Botones</source>
        <translation>Buttons</translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioFinPage</name>
    <message>
        <source>Nombre del formulario:</source>
        <translation>Name of the form:</translation>
    </message>
    <message>
        <source>Tabla:</source>
        <translation>Table:</translation>
    </message>
    <message>
        <source>Plantilla:</source>
        <translation>Template:</translation>
    </message>
    <message>
        <source>Posición botones:</source>
        <translation>Position of the buttons:</translation>
    </message>
    <message>
        <source>Pulse finalizar para crear el formulario:</source>
        <translation>Press finish to create the form:</translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioInicioPage</name>
    <message>
        <source>Tabla:</source>
        <translation>Table:</translation>
    </message>
    <message>
        <source>Nombre (requerido):</source>
        <translation>Name (required):</translation>
    </message>
    <message>
        <source>Plantilla:</source>
        <translation>Template:</translation>
    </message>
    <message>
        <source>Generar layouts</source>
        <translation>Generate layouts</translation>
    </message>
    <message>
        <source>Botones</source>
        <translation>Buttons</translation>
    </message>
    <message>
        <source>Bloque de botones</source>
        <translation>Block of buttons</translation>
    </message>
    <message>
        <source>Posición:</source>
        <translation>Position:</translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioWizard</name>
    <message>
        <source>Asistente de nuevo formulario</source>
        <translation>New form wizard</translation>
    </message>
    <message>
        <source>Vacía</source>
        <translation>Empty</translation>
    </message>
    <message>
        <source>1 bloque</source>
        <translation>1 block</translation>
    </message>
    <message>
        <source>2 vert.</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2 horiz.</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2 horiz. + 1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>1 + 2 horiz.</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2 vert. + 1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>1 + 2 vert.</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nombre campo+Nombre maestro</source>
        <translation>Field name+Master name</translation>
    </message>
    <message>
        <source>Nombre campo+Id+Nombre maestro</source>
        <translation>Field name+Id+Master name</translation>
    </message>
    <message>
        <source>Nombre campo+Id</source>
        <translation>Field name+Id</translation>
    </message>
    <message>
        <source>Nombre campo+Nombre tabla estatica</source>
        <translation>Field name+Static table name</translation>
    </message>
    <message>
        <source>Nombre campo+Icono tabla estatica</source>
        <translation>Field name+Static table icon</translation>
    </message>
    <message>
        <source>Etiqueta encima de edición</source>
        <translation>Label above the editor</translation>
    </message>
    <message>
        <source>Etiq. al lado edición alin. derecha</source>
        <translation>Label beside the editor, right aligned</translation>
    </message>
    <message>
        <source>Etiq. al lado edición alin. izquierda</source>
        <translation>Label beside the editor, left aligned</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>+</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioWizardBloque</name>
    <message>
        <source>Distribución</source>
        <translation>Arrangement</translation>
    </message>
    <message>
        <source>Estirar controles</source>
        <translation>Stretch controls</translation>
    </message>
    <message>
        <source>Campos y controles</source>
        <translation>Fields and controls</translation>
    </message>
    <message>
        <source>Añadir campo</source>
        <translation>Add field</translation>
    </message>
    <message>
        <source>Añadir toda la tabla</source>
        <translation>Add the whole table</translation>
    </message>
    <message>
        <source>Borrar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Subir</source>
        <translation>Up</translation>
    </message>
    <message>
        <source>Bajar</source>
        <translation>Down</translation>
    </message>
</context>
<context>
    <name>ZCNuevoFormularioWizardBloqueBotones</name>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Alineación vertical:</source>
        <translation>Vertical alignment:</translation>
    </message>
    <message>
        <source>Alineación horizontal:</source>
        <translation>Horizontal alignment:</translation>
    </message>
    <message>
        <source>Botones</source>
        <translation>Buttons</translation>
    </message>
    <message>
        <source>Añadir botón</source>
        <translation>Add button</translation>
    </message>
    <message>
        <source>Borrar</source>
        <translation>Delete</translation>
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
        <source>Sin especificar</source>
        <translation>Not specified</translation>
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
    <name>ZCOrdenFisicoPartesModel</name>
    <message>
        <source>Tipo</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Longitud</source>
        <translation>Length</translation>
    </message>
    <message>
        <source>Indice</source>
        <translation>Index</translation>
    </message>
    <message>
        <source>Modo</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Control</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Señal</source>
        <translation>Signal</translation>
    </message>
    <message>
        <source>Manejador de evento</source>
        <translation>Event handler</translation>
    </message>
    <message>
        <source>Contenido</source>
        <translation>Content</translation>
    </message>
    <message>
        <source>Posición</source>
        <translation>Position</translation>
    </message>
    <message>
        <source>Tamaño</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>(%1, %2)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Objeto</source>
        <translation>Object</translation>
    </message>
    <message>
        <source>Origen</source>
        <translation>Origin</translation>
    </message>
    <message>
        <source>Proceso</source>
        <translation>Process</translation>
    </message>
    <message>
        <source>Formulario</source>
        <translation>Form</translation>
    </message>
    <message>
        <source>Partes</source>
        <translation>Parts</translation>
    </message>
    <message>
        <source>Campo</source>
        <translation>Field</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
</context>
<context>
    <name>ZCOrdenFisicoTabView</name>
    <message>
        <source>Ir al padre</source>
        <translation>Go to the parent</translation>
    </message>
    <message>
        <source>Subir en la lista</source>
        <translation>Up in the list</translation>
    </message>
    <message>
        <source>Bajar en la lista</source>
        <translation>Down in the list</translation>
    </message>
    <message>
        <source>Añadir subobjeto</source>
        <translation>Add sub-object</translation>
    </message>
    <message>
        <source>Borrar subobjeto</source>
        <translation>Delete sub-object</translation>
    </message>
    <message>
        <source>Ver textos</source>
        <translation>Show texts</translation>
    </message>
    <message>
        <source>Main</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nuevo sub-objeto:</source>
        <translation>New sub-object:</translation>
    </message>
    <message>
        <source>Crea un sub-objeto nuevo en el objeto en curso</source>
        <translation>Creates a new sub-object in the current object</translation>
    </message>
    <message>
        <source>¿Esta seguro de eliminar los subobjetos seleccionados?</source>
        <translation>Are you sure that you want to delete the selected sub-objects?</translation>
    </message>
</context>
<context>
    <name>ZCPanelBanco</name>
    <message>
        <source>Nuevo fichero</source>
        <translation>New file</translation>
    </message>
    <message>
        <source>Nueva carpeta</source>
        <translation>New folder</translation>
    </message>
    <message>
        <source>Importar ficheros...</source>
        <translation>Import files...</translation>
    </message>
    <message>
        <source>Importar una carpeta...</source>
        <translation>Import a folder...</translation>
    </message>
    <message>
        <source>Cambiar el nombre</source>
        <translation>Rename</translation>
    </message>
    <message>
        <source>Eliminar...</source>
        <translation>Delete...</translation>
    </message>
    <message>
        <source>Importar ficheros</source>
        <translation>Import files</translation>
    </message>
    <message>
        <source>No se ha podido leer:
%1</source>
        <translation>These could not be read:
%1</translation>
    </message>
    <message>
        <source>Importar una carpeta</source>
        <translation>Import a folder</translation>
    </message>
    <message>
        <source>¿Eliminar %1? No se puede deshacer.</source>
        <translation>Delete %1? This cannot be undone.</translation>
    </message>
    <message>
        <source>Lo usan:</source>
        <translation>It is used by:</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
</context>
<context>
    <name>ZCPanelBuscar</name>
    <message>
        <source>Distinguir mayúsculas</source>
        <translation>Match case</translation>
    </message>
    <message>
        <source>También en lo heredado</source>
        <translation>Also in what is inherited</translation>
    </message>
    <message>
        <source>Reemplazar todo</source>
        <translation>Replace all</translation>
    </message>
    <message>
        <source>En este script</source>
        <translation>In this script</translation>
    </message>
    <message>
        <source>En los scripts del proyecto</source>
        <translation>In the scripts of the project</translation>
    </message>
    <message>
        <source>En los objetos del proyecto</source>
        <translation>In the objects of the project</translation>
    </message>
    <message>
        <source>Buscar</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Reemplazar por</source>
        <translation>Replace by</translation>
    </message>
    <message>
        <source>No hay ningún script delante.</source>
        <translation>There is no script in front.</translation>
    </message>
    <message>
        <source>No se ha encontrado.</source>
        <translation>Not found.</translation>
    </message>
    <message>
        <source>Lugares: %1. Scripts: %2.</source>
        <translation>Places: %1. Scripts: %2.</translation>
    </message>
    <message>
        <source>Objetos: %1.</source>
        <translation>Objects: %1.</translation>
    </message>
    <message>
        <source>Lugares que se cambiarán en %3: %1, en %2 scripts. En los ficheros no se puede deshacer.</source>
        <translation>Places to be changed in %3: %1, in %2 scripts. In files this cannot be undone.</translation>
    </message>
    <message>
        <source>Lugares cambiados: %1.</source>
        <translation>Places changed: %1.</translation>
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
        <source>Pegar adaptando</source>
        <translation>Paste adapting</translation>
    </message>
    <message>
        <source>Para cambiarlo, edite antes el proyecto: la llave, o doble clic en &quot;Proyectos&quot;</source>
        <translation>To change it, edit the project first: the key, or a double click in &quot;Projects&quot;</translation>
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
    <name>ZCQuienTrabajaDlg</name>
    <message>
        <source>Instalar %1</source>
        <translation>Install %1</translation>
    </message>
    <message>
        <source>Alguien está trabajando con %1, y no se puede instalar mientras tanto.</source>
        <translation>Somebody is working with %1, and it cannot be installed meanwhile.</translation>
    </message>
    <message>
        <source>%1 no se puede instalar todavía. Hay que esperar a que terminen:</source>
        <translation>%1 cannot be installed yet. These have to finish first:</translation>
    </message>
    <message>
        <source>Cuenta</source>
        <translation>Account</translation>
    </message>
    <message>
        <source>Aplicación</source>
        <translation>Application</translation>
    </message>
    <message>
        <source>Desde</source>
        <translation>Since</translation>
    </message>
    <message>
        <source>Ya está guardada en el servidor. Si lo deja para más tarde, se usará a partir de la próxima instalación.</source>
        <translation>It is already saved on the server. If you leave it for later, it will be used from the next installation on.</translation>
    </message>
    <message>
        <source>&amp;Reintentar</source>
        <translation>&amp;Try again</translation>
    </message>
    <message>
        <source>&amp;Más tarde</source>
        <translation>&amp;Later</translation>
    </message>
</context>
<context>
    <name>ZCResolucionIdsModel</name>
    <message>
        <source>Id sin resolver</source>
        <translation>Unresolved id</translation>
    </message>
    <message>
        <source>Id resuelto</source>
        <translation>Resolved id</translation>
    </message>
</context>
<context>
    <name>ZCSeccionInforme</name>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
</context>
<context>
    <name>ZCSelectMapObjetoDlg</name>
    <message>
        <source>Objetos</source>
        <translation>Objects</translation>
    </message>
</context>
<context>
    <name>ZCSelectMapTablaDlg</name>
    <message>
        <source>Tablas</source>
        <translation>Tables</translation>
    </message>
</context>
<context>
    <name>ZCSitioDialog</name>
    <message>
        <source>Local</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Compartida</source>
        <translation>Shared</translation>
    </message>
    <message>
        <source>Importada de:</source>
        <translation>Imported from:</translation>
    </message>
    <message>
        <source>Propiedades de la solución</source>
        <translation>Solution properties</translation>
    </message>
    <message>
        <source>Nombre:</source>
        <translation>Name:</translation>
    </message>
    <message>
        <source>Versión:</source>
        <translation>Version:</translation>
    </message>
    <message>
        <source>Servidor:</source>
        <translation>Server:</translation>
    </message>
    <message>
        <source>Nº historia:</source>
        <translation>History no.:</translation>
    </message>
    <message>
        <source>Modificada:</source>
        <translation>Modified:</translation>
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
        <source>Falta el nombre de la solución.</source>
        <translation>The name of the solution is missing.</translation>
    </message>
    <message>
        <source>Falta el servidor de la solución.</source>
        <translation>The server of the solution is missing.</translation>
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
    <name>ZCSolucionScene</name>
    <message>
        <source>Herencia cancelada</source>
        <translation>Inheritance cancelled</translation>
    </message>
    <message>
        <source>Ha de soltar sobre un proyecto</source>
        <translation>It must be dropped on a project</translation>
    </message>
    <message>
        <source>Los proyectos de datos no puede heredar de los de aplicación</source>
        <translation>Data projects cannot inherit from application projects</translation>
    </message>
    <message>
        <source>El proyecto %1 ya hereda de %2</source>
        <translation>The project %1 already inherits from %2</translation>
    </message>
    <message>
        <source>El proyecto %2 hereda de %1
No se aceptan redundancias cíclicas</source>
        <translation>The project %2 inherits from %1
Cyclic inheritance is not accepted</translation>
    </message>
</context>
<context>
    <name>ZCSolucionView</name>
    <message>
        <source>Esta solución no tiene todavía ningún proyecto. Se crean en el menú «Proyecto»: uno de datos, para las tablas, y otro de aplicación, que lo herede, para lo demás.</source>
        <translation>This solution has no project yet. Make them in the menu &quot;Proyecto&quot;: one for data, with the tables, and one for the application, which inherits it, with all the rest.</translation>
    </message>
    <message>
        <source>Esquema de solucion</source>
        <translation>Diagram of the solution</translation>
    </message>
    <message>
        <source>Soluciones compartidas</source>
        <translation>Shared solutions</translation>
    </message>
    <message>
        <source>Edición</source>
        <translation>Edition</translation>
    </message>
    <message>
        <source>Ver</source>
        <translation>View</translation>
    </message>
    <message>
        <source>Crear herencia</source>
        <translation>Create inheritance</translation>
    </message>
    <message>
        <source>Modo: %1</source>
        <translation>Mode: %1</translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Todos</source>
        <translation>All</translation>
    </message>
    <message>
        <source>Datos</source>
        <translation>Data</translation>
    </message>
    <message>
        <source>Aplicación</source>
        <translation>Application</translation>
    </message>
    <message>
        <source>Ver proyectos</source>
        <translation>Show projects</translation>
    </message>
    <message>
        <source>Recalcular la escena</source>
        <translation>Calculate the scene anew</translation>
    </message>
    <message>
        <source>Filtrar herencia redundante</source>
        <translation>Filter redundant inheritance</translation>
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
        <source>On/Off la solución %1</source>
        <translation>The solution %1 On/Off</translation>
    </message>
</context>
<context>
    <name>ZCSplitterInforme</name>
    <message>
        <source>Redimensionar %1</source>
        <translation>Resize %1</translation>
    </message>
</context>
<context>
    <name>ZCTablaCamposModel</name>
    <message>
        <source>Campo</source>
        <translation>Field</translation>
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
    <name>ZCTrabajoImpresion</name>
    <message>
        <source>No se puede escribir %1: %2</source>
        <translation>%1 cannot be written: %2</translation>
    </message>
</context>
<context>
    <name>ZCTrackerContenedor</name>
    <message>
        <source>Redimensionar %1</source>
        <translation>Resize %1</translation>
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
    <name>ZCWebConfigDlg</name>
    <message>
        <source>Escritorio</source>
        <translation>Desktop</translation>
    </message>
    <message>
        <source>Javascript permitido</source>
        <translation>JavaScript allowed</translation>
    </message>
    <message>
        <source>Java permitido</source>
        <translation>Java allowed</translation>
    </message>
    <message>
        <source>Plugins permitidos</source>
        <translation>Plugins allowed</translation>
    </message>
    <message>
        <source>Javascript puede abrir ventanas</source>
        <translation>JavaScript may open windows</translation>
    </message>
    <message>
        <source>Javascript puede acceder al portapapeles</source>
        <translation>JavaScript may access the clipboard</translation>
    </message>
    <message>
        <source>Configuración del navegador web</source>
        <translation>Web browser settings</translation>
    </message>
    <message>
        <source>General</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Apariencia</source>
        <translation>Appearance</translation>
    </message>
    <message>
        <source>Privacidad</source>
        <translation>Privacy</translation>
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
        <source>Usar página actual</source>
        <translation>Use current page</translation>
    </message>
    <message>
        <source>Página de inicio</source>
        <translation>Home page</translation>
    </message>
    <message>
        <source>Carpeta para descargas</source>
        <translation>Folder for downloads</translation>
    </message>
    <message>
        <source>Fuente estandar</source>
        <translation>Standard font</translation>
    </message>
    <message>
        <source>Fuente ancho-fijo</source>
        <translation>Fixed-width font</translation>
    </message>
    <message>
        <source>Atributos</source>
        <translation>Attributes</translation>
    </message>
    <message>
        <source>Cookies</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Excepciones...</source>
        <translation>Exceptions...</translation>
    </message>
    <message>
        <source>Cookies...</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Acepta cookies:</source>
        <translation>Accept cookies:</translation>
    </message>
    <message>
        <source>Guardar hasta:</source>
        <translation>Keep until:</translation>
    </message>
</context>
<context>
    <name>ZCWebNetworkAccessManager</name>
    <message>
        <source>SSL Errores:

%1

%2

¿Desea ignorar estos errores?</source>
        <translation>SSL errors:

%1

%2

Do you want to ignore these errors?</translation>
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
    <name>ZCWebPage</name>
    <message>
        <source>Abrir enlace</source>
        <translation>Open link</translation>
    </message>
    <message>
        <source>Abrir enlace en otra ventana</source>
        <translation>Open link in another window</translation>
    </message>
    <message>
        <source>Abrir enlace en esta ventana</source>
        <translation>Open link in this window</translation>
    </message>
    <message>
        <source>Abrir marco en otra ventana</source>
        <translation>Open frame in another window</translation>
    </message>
    <message>
        <source>Guardar enlace...</source>
        <translation>Save link...</translation>
    </message>
    <message>
        <source>Copiar enlace</source>
        <translation>Copy link</translation>
    </message>
    <message>
        <source>Abrir imagen en otra ventana</source>
        <translation>Open picture in another window</translation>
    </message>
    <message>
        <source>Guardar imagen...</source>
        <translation>Save picture...</translation>
    </message>
    <message>
        <source>Copiar imagen</source>
        <translation>Copy picture</translation>
    </message>
    <message>
        <source>Copiar dirección de la imagen</source>
        <translation>Copy address of the picture</translation>
    </message>
    <message>
        <source>Guardar grabación...</source>
        <translation>Save recording...</translation>
    </message>
    <message>
        <source>Copiar dirección de la grabación</source>
        <translation>Copy address of the recording</translation>
    </message>
    <message>
        <source>Atrás</source>
        <translation>Back</translation>
    </message>
    <message>
        <source>Adelante</source>
        <translation>Forward</translation>
    </message>
    <message>
        <source>Detener</source>
        <translation>Stop</translation>
    </message>
    <message>
        <source>Recargar</source>
        <translation>Reload</translation>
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
        <source>Seleccionar todo</source>
        <translation>Select all</translation>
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
        <source>Subrayado</source>
        <translation>Underline</translation>
    </message>
    <message>
        <source>Inspeccionar</source>
        <translation>Inspect</translation>
    </message>
    <message>
        <source>La de la página</source>
        <translation>That of the page</translation>
    </message>
    <message>
        <source>De izquierda a derecha</source>
        <translation>Left to right</translation>
    </message>
    <message>
        <source>De derecha a izquierda</source>
        <translation>Right to left</translation>
    </message>
    <message>
        <source>Tipo de letra</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>Dirección</source>
        <translation>Direction</translation>
    </message>
    <message>
        <source>Dirección del texto</source>
        <translation>Text direction</translation>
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
        <source>Ver descargas</source>
        <translation>Show downloads</translation>
    </message>
    <message>
        <source>Configuración</source>
        <translation>Settings</translation>
    </message>
    <message>
        <source>No se pueden mostrar páginas web en este equipo: %1</source>
        <translation>Web pages cannot be shown on this computer: %1</translation>
    </message>
</context>
<context>
    <name>ZCWidgetTracker</name>
    <message>
        <source>Mover</source>
        <translation>Move</translation>
    </message>
    <message>
        <source>Redimensionar</source>
        <translation>Resize</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Ajustar tamaño a contenido</source>
        <translation>Fit size to content</translation>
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
    <message>
        <source>Auto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Manual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Retrato</source>
        <translation>Portrait</translation>
    </message>
    <message>
        <source>Noche</source>
        <translation>Night</translation>
    </message>
    <message>
        <source>Luz de fondo</source>
        <translation>Backlight</translation>
    </message>
    <message>
        <source>Punto de mira</source>
        <translation>Spotlight</translation>
    </message>
    <message>
        <source>Deportes</source>
        <translation>Sports</translation>
    </message>
    <message>
        <source>Nieve</source>
        <translation>Snow</translation>
    </message>
    <message>
        <source>Playa</source>
        <translation>Beach</translation>
    </message>
    <message>
        <source>Grande</source>
        <translation>Large</translation>
    </message>
    <message>
        <source>Pequeña</source>
        <translation>Small</translation>
    </message>
    <message>
        <source>Modo del fabricante</source>
        <translation>Mode of the manufacturer</translation>
    </message>
    <message>
        <source>Off</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>On</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Red Eye Reduction</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Fill</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Torch</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Video Light</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Slow Sync Front Curtain</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Slow Sync Rear Curtain</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Activar cámara</source>
        <translation>Turn the camera on</translation>
    </message>
    <message>
        <source>Hacer foto</source>
        <translation>Take a photograph</translation>
    </message>
    <message>
        <source>Exposición</source>
        <translation>Exposure</translation>
    </message>
    <message>
        <source>Compensación de la exposición</source>
        <translation>Exposure compensation</translation>
    </message>
    <message>
        <source>Flash</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Salir del modo cámara</source>
        <translation>Leave camera mode</translation>
    </message>
    <message>
        <source>Error</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Foto no guardada</source>
        <translation>Photograph not saved</translation>
    </message>
    <message>
        <source>Otra imagen: la que hay es demasiado grande para editarla</source>
        <translation>Another picture: the present one is too large to be edited</translation>
    </message>
</context>
</TS>
