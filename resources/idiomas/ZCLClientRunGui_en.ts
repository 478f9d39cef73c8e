<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
<context>
    <name>BarraDepuracion</name>
    <message>
        <source>Depuración</source>
        <translation>Debugging</translation>
    </message>
    <message>
        <source>Parará en la primera línea de lo próximo que se ejecute</source>
        <translation>Will stop at the first line of whatever runs next</translation>
    </message>
    <message>
        <source>Depurar el próximo proceso</source>
        <translation>Debug the next process</translation>
    </message>
    <message>
        <source>Abre el depurador en cuanto empiece un proceso o un script. Allí se ven sus líneas y sus datos, se ponen puntos de interrupción y se sigue paso a paso.</source>
        <translation>Opens the debugger as soon as a process or script starts. It shows the lines and the data, and is the place to set breakpoints and go step by step.</translation>
    </message>
</context>
<context>
    <name>ClienteRun</name>
    <message>
        <source>La aplicación está incompleta en el servidor %1.</source>
        <translation>The application is incomplete on the server %1.</translation>
    </message>
    <message>
        <source>El usuario o la contraseña no son correctos.</source>
        <translation>The user or the password is wrong.</translation>
    </message>
    <message>
        <source>La cuenta está bloqueada. Espere unos minutos o hable con el administrador.</source>
        <translation>The account is locked. Wait a few minutes or talk to the administrator.</translation>
    </message>
    <message>
        <source>No tiene permiso para usar esta aplicación.</source>
        <translation>You have no permission to use this application.</translation>
    </message>
    <message>
        <source>El servidor %1 no contesta. Compruebe la dirección y que esté en marcha.</source>
        <translation>The server %1 does not answer. Check the address and that it is running.</translation>
    </message>
    <message>
        <source>Se ha cancelado la conexión.</source>
        <translation>The connection has been cancelled.</translation>
    </message>
    <message>
        <source>El servidor %1 no tiene ninguna aplicación para usted.</source>
        <translation>The server %1 has no application for you.</translation>
    </message>
    <message>
        <source>El servidor %1 no tiene la aplicación %2.</source>
        <translation>The server %1 does not have the application %2.</translation>
    </message>
    <message>
        <source>La aplicación ha cambiado en el servidor. Cierre el programa y vuelva a abrirlo.</source>
        <translation>The application has changed on the server. Close the program and open it again.</translation>
    </message>
    <message>
        <source>Antes de entrar, elija otra contraseña</source>
        <translation>Before you enter, choose another password</translation>
    </message>
    <message>
        <source>Cambiar contraseña</source>
        <translation>Change password</translation>
    </message>
    <message>
        <source>Para entrar hay que cambiar la contraseña. ¿Probar otra vez?</source>
        <translation>To enter you have to change the password. Try again?</translation>
    </message>
</context>
<context>
    <name>ContenidoDeFichas</name>
    <message>
        <source>...</source>
        <translation>...</translation>
    </message>
</context>
<context>
    <name>EdicionFicha</name>
    <message>
        <source>Alta ficha %1</source>
        <translation>New record %1</translation>
    </message>
    <message>
        <source>Modificación ficha %1</source>
        <translation>Modify record %1</translation>
    </message>
    <message>
        <source>Error al modificar ficha de: %1</source>
        <translation>Error modifying the record of: %1</translation>
    </message>
    <message>
        <source>Error al dar alta de ficha de: %1</source>
        <translation>Error adding the record of: %1</translation>
    </message>
</context>
<context>
    <name>EditorCampo</name>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Sí</source>
        <translation>Yes</translation>
    </message>
</context>
<context>
    <name>FichaOcupada</name>
    <message>
        <source>%1 está ocupada: la tiene este mismo programa, en otra ventana o en un proceso que sigue en marcha. Pruebe otra vez cuando termine.</source>
        <translation>%1 is in use: this program itself has it, in another window or in a process that is still running. Try again when it has ended.</translation>
    </message>
    <message>
        <source>%1 está ocupada: la tiene abierta usted en &quot;%2&quot;. Termine allí y pruebe otra vez.</source>
        <translation>%1 is in use: you have it open in &quot;%2&quot;. Finish there and try again.</translation>
    </message>
    <message>
        <source>%1 está ocupada: la tiene %2. Pruebe otra vez dentro de un momento.</source>
        <translation>%1 is in use: %2 has it. Try again in a moment.</translation>
    </message>
    <message>
        <source>%1 está ocupada: otro usuario la está modificando o acaba de añadirla. Pruebe otra vez dentro de un momento.</source>
        <translation>%1 is in use: another user is changing it, or has just added it. Try again in a moment.</translation>
    </message>
    <message>
        <source>Otro usuario está modificando una de estas fichas, o acaba de añadirla. Pruebe otra vez dentro de un momento.
%1</source>
        <translation>Another user is changing one of these records, or has just added it. Try again in a moment.
%1</translation>
    </message>
    <message>
        <source>Una de las fichas que hacen falta está ocupada: la está modificando otro usuario, o usted mismo en %1. Pruebe otra vez dentro de un momento.</source>
        <translation>One of the records that are needed is in use: another user is changing it, or you yourself in %1. Try again in a moment.</translation>
    </message>
    <message>
        <source>%1 está ocupada: la cambia lo que ha escrito usted en &quot;%2&quot;. Termine allí y pruebe otra vez.</source>
        <translation>%1 is in use: what you have written in &quot;%2&quot; changes it. Finish there and try again.</translation>
    </message>
    <message>
        <source>%1, u otra que se guarda a la vez, está ocupada: otro usuario la está modificando o acaba de añadirla. Pruebe otra vez dentro de un momento.</source>
        <translation>%1, or another one that is stored with it, is in use: another user is changing it, or has just added it. Try again in a moment.</translation>
    </message>
</context>
<context>
    <name>ImagenVisible</name>
    <message>
        <source>Imagen demasiado grande para mostrarla: %1 × %2 puntos</source>
        <translation>Picture too large to be shown: %1 × %2 pixels</translation>
    </message>
</context>
<context>
    <name>LanzarObjeto</name>
    <message>
        <source>%1: no se ha podido dar de alta la ficha de %2</source>
        <translation>%1: the record of %2 could not be added</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>%1: no se han podido dar de alta %2 de %3 fichas</source>
        <translation>%1: %2 of %3 records could not be added</translation>
    </message>
</context>
<context>
    <name>LecturasRechazadas</name>
    <message>
        <source>No se ha podido leer %1. Lo que se ve puede estar incompleto o no estar al día.</source>
        <translation>%1 could not be read. What you see may be incomplete or out of date.</translation>
    </message>
</context>
<context>
    <name>MotivoRechazo</name>
    <message>
        <source>%1 y %2</source>
        <translation>%1 and %2</translation>
    </message>
    <message>
        <source>Ya hay otra ficha con los mismos datos, y no se pueden repetir.</source>
        <translation>There is another record with the same data, which cannot be repeated.</translation>
    </message>
    <message>
        <source>Ya hay otra ficha con lo mismo en %1, y no se puede repetir.</source>
        <translation>There is another record with the same in %1, which cannot be repeated.</translation>
    </message>
    <message>
        <source>En %1 ha escrito: %2</source>
        <translation>In %1 he has written: %2</translation>
    </message>
    <message>
        <source>El servidor ha deshecho lo que estaba a medias. Compruebe la ficha y acepte otra vez para guardar lo que ha escrito.</source>
        <translation>The server has undone what was in progress. Check the record and accept again to store what you have written.</translation>
    </message>
    <message>
        <source>Ya hay otra ficha con este código en %1.</source>
        <translation>There is another record with this code in %1.</translation>
    </message>
    <message>
        <source>El código no es válido. Corrija %1.</source>
        <translation>The code is not valid. Correct %1.</translation>
    </message>
    <message>
        <source>No quedan códigos nuevos: el último ya está dado. Escriba en %1 uno que esté libre, o pida a quien ha hecho la aplicación que alargue ese campo.</source>
        <translation>No new codes are left: the last one has been given. Write one in %1 that is free, or ask whoever has made the application to make that field longer.</translation>
    </message>
    <message>
        <source>%1 de %2 sería un número demasiado grande. Corrija lo que ha escrito.</source>
        <translation>%1 of %2 would be too large a number. Correct what you have written.</translation>
    </message>
    <message>
        <source>El servidor ha deshecho la transacción. Lo que se había escrito en ella no se ha guardado.</source>
        <translation>The server has undone the transaction. What was written in it has not been saved.</translation>
    </message>
    <message>
        <source>También ha cambiado %1.</source>
        <translation>%1 has changed, too.</translation>
    </message>
    <message>
        <source>Acepte otra vez para guardar lo que ha escrito aquí.</source>
        <translation>Accept again to save what you have written here.</translation>
    </message>
    <message>
        <source>La ficha elegida en %1 ya no existe: alguien la ha eliminado. Elija otra.</source>
        <translation>The record chosen in %1 is gone: somebody has deleted it. Choose another one.</translation>
    </message>
    <message>
        <source>El código nuevo ya lo tiene una ficha de %1. Escriba otro.</source>
        <translation>A record of %1 has the new code already. Write another one.</translation>
    </message>
    <message>
        <source>%1 ha cambiado mientras tanto. Compruebe lo que ha escrito y acepte otra vez.</source>
        <translation>%1 has changed meanwhile. Check what you have written and accept again.</translation>
    </message>
</context>
<context>
    <name>PaginaQml</name>
    <message>
        <source>Errores en %1: %2</source>
        <translation>Errors in %1: %2</translation>
    </message>
    <message>
        <source>Esta página no ha empezado ninguna transacción, y sin ella no se guarda nada.</source>
        <translation>This page has begun no transaction, and without one nothing is saved.</translation>
    </message>
    <message>
        <source>Y %1 más.</source>
        <translation>And %1 more.</translation>
    </message>
    <message>
        <source>Esta página ha fallado, y no ha terminado lo que estaba haciendo.</source>
        <translation>This page has failed, and has not finished what it was doing.</translation>
    </message>
    <message>
        <source>Lo que tenía a medias no está guardado, y sigue bloqueado para los demás hasta que la cierre.</source>
        <translation>What it had begun is not saved, and stays locked for everybody else until you close it.</translation>
    </message>
</context>
<context>
    <name>PieDeRejilla</name>
    <message>
        <source>Totales</source>
        <translation>Totals</translation>
    </message>
</context>
<context>
    <name>PreguntaSobreFicha</name>
    <message>
        <source>La aplicación ha cambiado en el servidor, y lo que ha escrito en %1 ya no se puede guardar.
¿Descartarlo? Si cancela, puede copiar antes lo que necesite.</source>
        <translation>The application has changed on the server, and what you have written in %1 can no longer be saved.
Discard it? If you cancel, you can copy what you need first.</translation>
    </message>
</context>
<context>
    <name>QObject</name>
    <message>
        <source>Regeneración de índices</source>
        <translation>Rebuilding indexes</translation>
    </message>
    <message>
        <source>Tabla %1</source>
        <translation>Table %1</translation>
    </message>
    <message>
        <source>Regeneración de datos</source>
        <translation>Rebuilding data</translation>
    </message>
    <message>
        <source>Regeneración de indice complejo</source>
        <translation>Rebuilding complex index</translation>
    </message>
    <message>
        <source>Indice %1</source>
        <translation>Index %1</translation>
    </message>
    <message>
        <source>Leyendo fichas</source>
        <translation>Reading records</translation>
    </message>
    <message>
        <source>Ordenando claves</source>
        <translation>Sorting keys</translation>
    </message>
    <message>
        <source>Indexando claves</source>
        <translation>Indexing keys</translation>
    </message>
    <message>
        <source>Reparando contenedor</source>
        <translation>Repairing container</translation>
    </message>
    <message>
        <source>Reparando área de datos</source>
        <translation>Repairing data area</translation>
    </message>
    <message>
        <source>Indice %1: %2</source>
        <translation>Index %1: %2</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>SendasEsquema</name>
    <message>
        <source> de los </source>
        <translation> of the </translation>
    </message>
    <message>
        <source>%1 del &quot;%2&quot;</source>
        <translation>%1 of &quot;%2&quot;</translation>
    </message>
    <message>
        <source>%1 de los &quot;%2&quot;</source>
        <translation>%1 of the &quot;%2&quot;</translation>
    </message>
</context>
<context>
    <name>TransaccionVista</name>
    <message>
        <source>El servidor ha deshecho lo que estaba a medias, y no se puede guardar otra vez.

%1

Acepte otra vez y, si sigue igual, cancele y escríbalo de nuevo.</source>
        <translation>The server has undone what was not finished, and it cannot be saved again.

%1

Accept again and, if it stays like this, cancel and write it anew.</translation>
    </message>
    <message>
        <source>El servidor ha deshecho lo que estaba a medias. Lo que ha escrito usted sigue ahí, pero no lo que habían hecho los procesos. Compruébelo antes de aceptar.</source>
        <translation>The server has undone what was not finished. What you have written is still there, but not what processes had done. Check it before you accept.</translation>
    </message>
    <message>
        <source>El servidor ya había guardado lo que usted ha descartado después de que dejara de contestar: %1. Elimínelo si no debe estar.</source>
        <translation>The server had already stored what you dropped after it stopped answering: %1. Delete it if it should not be there.</translation>
    </message>
    <message>
        <source>Lo que había escrito está guardado, pero ahora no puede cambiar nada más.

%1</source>
        <translation>What you had written is stored, but you cannot change anything more now.

%1</translation>
    </message>
</context>
<context>
    <name>ValorTecleado</name>
    <message>
        <source>sí</source>
        <translation>yes</translation>
    </message>
    <message>
        <source>no</source>
        <translation>no</translation>
    </message>
    <message>
        <source>Se escribe &quot;%1&quot; o &quot;%2&quot;.</source>
        <translation>Write &quot;%1&quot; or &quot;%2&quot;.</translation>
    </message>
    <message>
        <source>Puede ser: %1.</source>
        <translation>It can be: %1.</translation>
    </message>
</context>
<context>
    <name>ZCArbolProModel</name>
    <message>
        <source>Código</source>
        <translation>Code</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Leyendo %1 %2...</source>
        <translation>Reading %1 %2...</translation>
    </message>
</context>
<context>
    <name>ZCBusquedaPalabrasDlg</name>
    <message>
        <source>Búsqueda por palabras</source>
        <translation>Search by words</translation>
    </message>
    <message>
        <source>Palabras a buscar:</source>
        <translation>Words to search for:</translation>
    </message>
    <message>
        <source>Búsqueda por trozos de palabras</source>
        <translation>Search by parts of words</translation>
    </message>
    <message>
        <source>Trozos de palabras a buscar:</source>
        <translation>Parts of words to search for:</translation>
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
        <source>No hay ninguna palabra</source>
        <translation>There is no word</translation>
    </message>
</context>
<context>
    <name>ZCCachesRegistrosDlg</name>
    <message>
        <source>Caché de fichas en memoria</source>
        <translation>Cache of records in memory</translation>
    </message>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
</context>
<context>
    <name>ZCCachesRegistrosModel</name>
    <message>
        <source>Tabla</source>
        <translation>Table</translation>
    </message>
    <message>
        <source>Nº de fichas</source>
        <translation>No. of records</translation>
    </message>
    <message>
        <source>Memoria fichas</source>
        <translation>Memory of records</translation>
    </message>
    <message>
        <source>Nº objetos</source>
        <translation>No. of objects</translation>
    </message>
    <message>
        <source>Memoria Obj.</source>
        <translation>Memory of obj.</translation>
    </message>
    <message>
        <source>Memoria total</source>
        <translation>Total memory</translation>
    </message>
</context>
<context>
    <name>ZCCestaDlg</name>
    <message>
        <source>Mover los seleccionados</source>
        <translation>Move the selected ones</translation>
    </message>
    <message>
        <source>Copiar los seleccionados</source>
        <translation>Copy the selected ones</translation>
    </message>
    <message>
        <source>Quita de la cesta los seleccionados</source>
        <translation>Remove the selected ones from the basket</translation>
    </message>
    <message>
        <source>Seleccionar todos</source>
        <translation>Select all</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
    <message>
        <source>Cestas de %1</source>
        <translation>Baskets of %1</translation>
    </message>
</context>
<context>
    <name>ZCCestaDock</name>
    <message>
        <source>Cestas de %1</source>
        <translation>Baskets of %1</translation>
    </message>
    <message>
        <source>Para traer fichas aquí, elíjalas en su lista, pulse allí el botón derecho del ratón y use &quot;Enviar seleccionadas a la cesta&quot;.</source>
        <translation>To bring records here, select them in their list, press the right mouse button there and use &quot;Send selected ones to the basket&quot;.</translation>
    </message>
</context>
<context>
    <name>ZCClientApplication</name>
    <message>
        <source>Abriendo %1</source>
        <translation>Opening %1</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>No hay ninguna aplicación para %1 en este servidor. El administrador puede darle permiso para usar una.</source>
        <translation>There is no application for %1 on this server. The administrator can give you permission to use one.</translation>
    </message>
    <message>
        <source>Selecciona la aplicación...</source>
        <translation>Select the application...</translation>
    </message>
    <message>
        <source>No se puede leer la lista de aplicaciones.</source>
        <translation>The list of applications cannot be read.</translation>
    </message>
</context>
<context>
    <name>ZCClientWindow</name>
    <message>
        <source>Para trabajar con otro servidor u otro usuario cierre el programa y vuelva a abrirlo. Aquí sigue el trabajo de %1 en %2.</source>
        <translation>To work with another server or as another user, close the program and open it again. The work of %1 on %2 goes on here.</translation>
    </message>
    <message>
        <source>La sesión con el servidor ha terminado. Puede seguir escribiendo: la contraseña se le pedirá cuando guarde o abra algo.</source>
        <translation>The session with the server has ended. You can type on: you will be asked for the password when you save or open something.</translation>
    </message>
    <message>
        <source>seleccionados</source>
        <translation>selected</translation>
    </message>
    <message>
        <source>La aplicación no tiene otra vista para %1.</source>
        <translation>The application has no other view for %1.</translation>
    </message>
    <message>
        <source>Partir</source>
        <translation>Split</translation>
    </message>
    <message>
        <source>Se quedan en esta lista:</source>
        <translation>These stay in this list:</translation>
    </message>
    <message>
        <source>resto</source>
        <translation>rest</translation>
    </message>
    <message>
        <source>Una lista para cada valor</source>
        <translation>One list for each value</translation>
    </message>
    <message>
        <source>Multipartir</source>
        <translation>Split into many</translation>
    </message>
    <message>
        <source>¿Abrir %1 listas?</source>
        <translation>Open %1 lists?</translation>
    </message>
    <message>
        <source>Campos duplicados</source>
        <translation>Duplicate fields</translation>
    </message>
    <message>
        <source>duplicados</source>
        <translation>duplicates</translation>
    </message>
    <message>
        <source>No hay duplicados.</source>
        <translation>There are no duplicates.</translation>
    </message>
    <message>
        <source>&amp;Barras y paneles</source>
        <translation>&amp;Bars and panels</translation>
    </message>
    <message>
        <source>Página web</source>
        <translation>Web page</translation>
    </message>
    <message>
        <source>Sin conexión con el servidor. En cuanto vuelva, podrá seguir donde estaba.</source>
        <translation>No connection to the server. As soon as it is back you can go on where you were.</translation>
    </message>
    <message>
        <source>Escriba su contraseña para seguir, y pida otra vez lo que no se haya hecho.</source>
        <translation>Type your password to go on, and ask again for what has not been done.</translation>
    </message>
    <message>
        <source>%1 no tiene menú ni ventanas: en su proyecto falta el marco AUTOEXEC, que dice con qué se abre.</source>
        <translation>%1 has neither menu nor windows: its project lacks the frame AUTOEXEC, which says what it opens with.</translation>
    </message>
    <message>
        <source>%1 (en espera)</source>
        <translation>%1 (waiting)</translation>
    </message>
    <message>
        <source>y %1 más</source>
        <translation>and %1 more</translation>
    </message>
    <message>
        <source>Hay trabajo en marcha. Si cierra ahora, se queda sin hacer:</source>
        <translation>There is work going on. If you close now, it will not be done:</translation>
    </message>
    <message>
        <source>Cerrar de todos modos</source>
        <translation>Close all the same</translation>
    </message>
    <message>
        <source>No cerrar</source>
        <translation>Do not close</translation>
    </message>
    <message>
        <source>«%1» trabaja con una lista. Ábrala antes, o pulse en ella si hay varias.</source>
        <translation>&quot;%1&quot; works on a list. Open it first, or click into it if there are several.</translation>
    </message>
    <message>
        <source>Esta lista no se puede cambiar ahora.</source>
        <translation>This list cannot be changed now.</translation>
    </message>
    <message>
        <source>Esta lista es de una ficha. Lo que se quitara de la vista seguiría contando en ella.</source>
        <translation>This list belongs to a record. What were removed from sight would still count in it.</translation>
    </message>
    <message>
        <source>Elija antes la ficha cuyos plurales quiere ver.</source>
        <translation>First choose the record whose plurals you want to see.</translation>
    </message>
    <message>
        <source>Desde «%1» no se llega a ningún maestro.</source>
        <translation>No master can be reached from &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>«%1» no tiene plurales.</source>
        <translation>&quot;%1&quot; has no plurals.</translation>
    </message>
    <message>
        <source>La lista está vacía.</source>
        <translation>The list is empty.</translation>
    </message>
    <message>
        <source>Elija antes las fichas en la lista.</source>
        <translation>First choose the records in the list.</translation>
    </message>
    <message>
        <source>Ver esta lista como</source>
        <translation>Show this list as</translation>
    </message>
    <message>
        <source>&amp;Procesos, colas y servicios</source>
        <translation>&amp;Processes, queues and services</translation>
    </message>
    <message>
        <source>&amp;Modificar contraseña...</source>
        <translation>&amp;Change password...</translation>
    </message>
    <message>
        <source>&amp;Acerca de...</source>
        <translation>&amp;About...</translation>
    </message>
    <message>
        <source>«%1» trabaja con lo que hay en una ventana. Ábrala antes.</source>
        <translation>&quot;%1&quot; works on what is in a window. Open it first.</translation>
    </message>
    <message>
        <source>Así se ordenan ventanas sueltas. Elija antes «MDI» en el menú «Ventana».</source>
        <translation>This is for windows that stand by themselves. First choose &quot;MDI&quot; in the menu &quot;Window&quot;.</translation>
    </message>
    <message>
        <source>La aplicación ha cambiado en el servidor, y lo que hay en la pantalla ya no se puede guardar. Copie lo que necesite, cierre el programa y vuelva a abrirlo.</source>
        <translation>The application has changed on the server, and what is on the screen cannot be saved any more. Copy what you need, close the program and open it again.</translation>
    </message>
    <message>
        <source>%1 no tiene nada que abrir todavía.</source>
        <translation>%1 has nothing to open yet.</translation>
    </message>
    <message>
        <source>&amp;Conexiones a impresoras...</source>
        <translation>&amp;Printer connections...</translation>
    </message>
</context>
<context>
    <name>ZCDebugInstruccionesModel</name>
    <message>
        <source>Descripcion</source>
        <translation>Description</translation>
    </message>
    <message>
        <source>Estado</source>
        <translation>State</translation>
    </message>
    <message>
        <source>Stop</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCDebuggerZ7</name>
    <message>
        <source>Zintra zDebugger</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Comandos</source>
        <translation>Commands</translation>
    </message>
    <message>
        <source>Continuar</source>
        <translation>Continue</translation>
    </message>
    <message>
        <source>Paso a paso entrando en subniveles</source>
        <translation>Step into sublevels</translation>
    </message>
    <message>
        <source>Paso a paso saltando subniveles</source>
        <translation>Step over sublevels</translation>
    </message>
    <message>
        <source>Ejecutar hasta la seleccionada</source>
        <translation>Run to the selected line</translation>
    </message>
    <message>
        <source>Entrar en otro proceso</source>
        <translation>Enter another process</translation>
    </message>
    <message>
        <source>Salir del proceso</source>
        <translation>Leave the process</translation>
    </message>
    <message>
        <source>Conmutar punto de interrupción</source>
        <translation>Toggle breakpoint</translation>
    </message>
    <message>
        <source>Quitar todos los puntos de interrupción</source>
        <translation>Remove all breakpoints</translation>
    </message>
    <message>
        <source>Activar/Desactivar línea</source>
        <translation>Enable/Disable line</translation>
    </message>
    <message>
        <source>Limpiar ventana Error Log</source>
        <translation>Clear the Error Log window</translation>
    </message>
    <message>
        <source>Limpiar ventana Debug Output</source>
        <translation>Clear the Debug Output window</translation>
    </message>
    <message>
        <source>Proyecto protegido</source>
        <translation>Protected project</translation>
    </message>
    <message>
        <source>Introduzca contraseña del proyecto %1:</source>
        <translation>Enter the password of the project %1:</translation>
    </message>
    <message>
        <source>Contraseña incorrecta</source>
        <translation>Wrong password</translation>
    </message>
    <message>
        <source>%1 %2: %3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Transacción</source>
        <translation>Transaction</translation>
    </message>
    <message>
        <source>Fichas en memoria</source>
        <translation>Records in memory</translation>
    </message>
    <message>
        <source>Identificador ficha</source>
        <translation>Record identifier</translation>
    </message>
    <message>
        <source>Tabla</source>
        <translation>Table</translation>
    </message>
    <message>
        <source>Variables locales</source>
        <translation>Local variables</translation>
    </message>
    <message>
        <source>Variables globales</source>
        <translation>Global variables</translation>
    </message>
    <message>
        <source>Stack</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Objetos en memoria</source>
        <translation>Objects in memory</translation>
    </message>
    <message>
        <source>Identificador</source>
        <translation>Identifier</translation>
    </message>
    <message>
        <source>Objeto</source>
        <translation>Object</translation>
    </message>
    <message>
        <source>Error Log</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Debug Output</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Salida</source>
        <translation>Output</translation>
    </message>
    <message>
        <source>Número de Transacción</source>
        <translation>Transaction number</translation>
    </message>
    <message>
        <source>Descripción</source>
        <translation>Description</translation>
    </message>
    <message>
        <source>% realizado</source>
        <translation>% done</translation>
    </message>
    <message>
        <source>Operaciones</source>
        <translation>Operations</translation>
    </message>
    <message>
        <source>Dirección</source>
        <translation>Address</translation>
    </message>
    <message>
        <source>No está dada de alta</source>
        <translation>Not added yet</translation>
    </message>
    <message>
        <source>Modificada</source>
        <translation>Modified</translation>
    </message>
    <message>
        <source>Sí</source>
        <translation>Yes</translation>
    </message>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Campos</source>
        <translation>Fields</translation>
    </message>
    <message>
        <source>Dato actual</source>
        <translation>Current value</translation>
    </message>
    <message>
        <source>Dato anterior</source>
        <translation>Previous value</translation>
    </message>
    <message>
        <source>Origen</source>
        <translation>Origin</translation>
    </message>
    <message>
        <source>Número de fichas</source>
        <translation>Number of records</translation>
    </message>
    <message>
        <source>Variables</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Dato</source>
        <translation>Value</translation>
    </message>
    <message>
        <source>Entrar en la función</source>
        <translation>Step into the function</translation>
    </message>
    <message>
        <source>No hay ninguna transacción abierta.</source>
        <translation>No transaction is open.</translation>
    </message>
    <message>
        <source>El proceso no ha creado fichas. Aquella con la que trabaja se ve en &quot;Stack&quot;.</source>
        <translation>The process has made no records. The one it works on is shown in &quot;Stack&quot;.</translation>
    </message>
</context>
<context>
    <name>ZCEditFechaHora</name>
    <message>
        <source>Esa fecha no se admite aquí.</source>
        <translation>That date is not accepted here.</translation>
    </message>
</context>
<context>
    <name>ZCEsquemaRunDlg</name>
    <message>
        <source>Seleccione un camino</source>
        <translation>Choose a way</translation>
    </message>
    <message>
        <source>Seleccione uno de los caminos de %1 a %2</source>
        <translation>Choose one of the ways from %1 to %2</translation>
    </message>
</context>
<context>
    <name>ZCGestorMultitareaClient</name>
    <message>
        <source>el fin del proceso en curso</source>
        <translation>the end of the process under way</translation>
    </message>
</context>
<context>
    <name>ZCGestorMultitareaClientWidget</name>
    <message>
        <source>Procesos, colas y servicios</source>
        <translation>Processes, queues and services</translation>
    </message>
    <message>
        <source>Procesos asíncronos en servidor</source>
        <translation>Asynchronous processes on the server</translation>
    </message>
    <message>
        <source>Iniciada</source>
        <translation>Started</translation>
    </message>
    <message>
        <source>Finalizada</source>
        <translation>Finished</translation>
    </message>
    <message>
        <source>Duración</source>
        <translation>Duration</translation>
    </message>
</context>
<context>
    <name>ZCImpresorInformes</name>
    <message>
        <source>Informe %1: no hay nada que imprimir</source>
        <translation>Report %1: there is nothing to print</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Informe %1: %2</source>
        <translation>Report %1: %2</translation>
    </message>
    <message>
        <source>Error de lectura al calcular informe</source>
        <translation>Read error while calculating the report</translation>
    </message>
    <message>
        <source>Página %1 de %2</source>
        <translation>Page %1 of %2</translation>
    </message>
    <message>
        <source>su última página es la %1</source>
        <translation>its last page is %1</translation>
    </message>
    <message>
        <source>no se ha podido preparar la página %1. No se ha impreso nada</source>
        <translation>page %1 could not be prepared. Nothing has been printed</translation>
    </message>
    <message>
        <source>Error de lectura en la página %1 al imprimir informe. No se ha impreso nada</source>
        <translation>Read error on page %1 while printing the report. Nothing has been printed</translation>
    </message>
    <message>
        <source>Error de lectura al imprimir informe. No se ha impreso nada</source>
        <translation>Read error while printing the report. Nothing has been printed</translation>
    </message>
    <message>
        <source>Error de lectura al imprimir informe. Falta desde la página %1</source>
        <translation>Read error while printing the report. It is missing from page %1 on</translation>
    </message>
    <message>
        <source>este ordenador no tiene una impresora por defecto</source>
        <translation>this computer has no default printer</translation>
    </message>
    <message>
        <source>no se encuentra la impresora %1</source>
        <translation>the printer %1 cannot be found</translation>
    </message>
    <message>
        <source>no tiene impresora, y aquí no hay a quién preguntar por ella</source>
        <translation>it has no printer, and there is nobody here to ask for one</translation>
    </message>
    <message>
        <source>Informe: %1</source>
        <translation>Report: %1</translation>
    </message>
    <message>
        <source>no se encuentra la impresora %1, conectada a %2</source>
        <translation>the printer %1, connected to %2, cannot be found</translation>
    </message>
    <message>
        <source>la impresora lógica %1 no está conectada</source>
        <translation>the logical printer %1 is not connected</translation>
    </message>
    <message>
        <source>no dice en qué fichero ha de escribirse</source>
        <translation>it does not say to which file it is to be written</translation>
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
        <source>Leyendo %1 registros...</source>
        <translation>Reading %1 records...</translation>
    </message>
    <message>
        <source>Se ha cancelado. No se ha escrito %1</source>
        <translation>Cancelled. %1 has not been written</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>¿Seguir sin imprimir?</source>
        <translation>Go on without printing?</translation>
    </message>
    <message>
        <source>No se ha escrito %1: hay datos que no se han podido leer.</source>
        <translation>%1 has not been written: some data could not be read.</translation>
    </message>
    <message>
        <source>Antes se han impreso %1.</source>
        <translation>%1 have been printed before.</translation>
    </message>
    <message>
        <source>«Sí» vale también para los que vengan después.</source>
        <translation>&quot;Yes&quot; holds for those that come later, too.</translation>
    </message>
    <message>
        <source>Este ordenador ya no tiene la impresora %1. ¿Elegir otra de ahora en adelante?</source>
        <translation>This computer no longer has the printer %1. Choose another one from now on?</translation>
    </message>
</context>
<context>
    <name>ZCImpresorasLogicasTreeModel</name>
    <message>
        <source>OnlyOne</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Lower</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Middle</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Manual</source>
        <translation>Manual</translation>
    </message>
    <message>
        <source>Envelope</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>EnvelopeManual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Auto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tractor</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SmallFormat</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LargeFormat</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LargeCapacity</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cassette</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FormSource</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MaxPageSource</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Impresora lógica</source>
        <translation>Logical printer</translation>
    </message>
    <message>
        <source>Conectada a</source>
        <translation>Connected to</translation>
    </message>
    <message>
        <source>Origen del papel</source>
        <translation>Paper source</translation>
    </message>
    <message>
        <source>Sin conectar</source>
        <translation>Not connected</translation>
    </message>
</context>
<context>
    <name>ZCLocalizadorDlg</name>
    <message>
        <source>Introduzca datos de búsqueda:</source>
        <translation>Enter what to search for:</translation>
    </message>
    <message>
        <source>Indices:</source>
        <translation>Indexes:</translation>
    </message>
    <message>
        <source>Aceptar</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>No está en &quot;%1&quot;.</source>
        <translation>Not in &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>En los demás índices no se ha buscado.</source>
        <translation>The other indexes were not searched.</translation>
    </message>
    <message>
        <source>Hay más de uno.</source>
        <translation>There is more than one.</translation>
    </message>
</context>
<context>
    <name>ZCMainSucursalRun</name>
    <message>
        <source>IniciarTransaccion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FinalizarTransaccion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>AbortarTransaccion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>IsEngancheActivo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LoadInfoTabla</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LeerRegistro</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MultiLeerRegistros</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>AgregarRegistro</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LockLeerRegistro</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ModificarRegistro</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BorrarRegistro</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BorrarRegistroSinDesactualizar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ModificarRegistroNoAsegurado</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ExisteEnIndicesClaveUnica</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LoadCampoObjeto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LoadCampoObjeto (a caché)</source>
        <translation>LoadCampoObjeto (into cache)</translation>
    </message>
    <message>
        <source>LoadMultiCampoObjeto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusKey</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusLockLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusKeyCual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusLeeCual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusTdLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusTdPalabras</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusTdTrozosPalabras</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusTkLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusKeyMulti</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusKeyMultiLeerRegistros</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusAll</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusCampoIgual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusCampoLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunControlRefrescoDat</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunControlRefrescoApp</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoSinOrigen</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoLista</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusKeyIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusLeeIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BusLockLeeIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>efcnBusKeyCualIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>efcnBusLeeCualIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>efcnBusTdLimitesIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>efcnBusTdPalabrasIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>efcnBusTdTrozosPalabrasIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoSinOrigenAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoFichaAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ServerRunProcesoListaAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El servidor tiene otra versión del proyecto %1 que la que está en uso. Cierre el programa y vuelva a entrar.</source>
        <translation>The server has another version of the project %1 than the one in use. Close the program and sign in again.</translation>
    </message>
    <message>
        <source>El servidor ha dejado de contestar mientras guardaba, y no se sabe si los últimos cambios están guardados. Compruébelo antes de repetirlos.</source>
        <translation>The server stopped answering while it was saving, and it is not known whether the last changes have been saved. Check before you repeat them.</translation>
    </message>
    <message>
        <source>GetNumeroDataOperacionesTransaccion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El servidor ha dejado de contestar mientras guardaba. Cuando vuelva, acepte otra vez: nada se guarda dos veces.</source>
        <translation>The server stopped answering while it was saving. When it is back, accept again: nothing is saved twice.</translation>
    </message>
    <message>
        <source>No se puede guardar nada.</source>
        <translation>Nothing can be saved.</translation>
    </message>
</context>
<context>
    <name>ZCMainSucursalRunApp</name>
    <message>
        <source>Cargando proyectos de aplicación</source>
        <translation>Loading application projects</translation>
    </message>
</context>
<context>
    <name>ZCMainSucursalRunData</name>
    <message>
        <source>Cargando proyectos de datos</source>
        <translation>Loading data projects</translation>
    </message>
    <message>
        <source>los cambios de otros</source>
        <translation>the changes of others</translation>
    </message>
</context>
<context>
    <name>ZCMultiVistaArbolProModel</name>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
</context>
<context>
    <name>ZCMultiVistaWizard</name>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>&lt; &amp;Retroceder</source>
        <translation>&lt; &amp;Back</translation>
    </message>
    <message>
        <source>Siguiente &gt;</source>
        <translation>Next &gt;</translation>
    </message>
    <message>
        <source>&amp;Finalizar</source>
        <translation>&amp;Finish</translation>
    </message>
</context>
<context>
    <name>ZCMultitareaColasProcesosTreeModel</name>
    <message>
        <source>Colas de procesos</source>
        <translation>Process queues</translation>
    </message>
    <message>
        <source>ID.</source>
        <translation>ID.</translation>
    </message>
    <message>
        <source>Estado</source>
        <translation>State</translation>
    </message>
    <message>
        <source>% realizado</source>
        <translation>% done</translation>
    </message>
    <message>
        <source>Ejecutando</source>
        <translation>Running</translation>
    </message>
    <message>
        <source>Detenida</source>
        <translation>Stopped</translation>
    </message>
    <message>
        <source>En espera</source>
        <translation>Waiting</translation>
    </message>
</context>
<context>
    <name>ZCMultitareaProcesosModel</name>
    <message>
        <source>Procesos en ejecución</source>
        <translation>Running processes</translation>
    </message>
    <message>
        <source>ID.</source>
        <translation>ID.</translation>
    </message>
    <message>
        <source>Estado</source>
        <translation>State</translation>
    </message>
    <message>
        <source>% realizado</source>
        <translation>% done</translation>
    </message>
</context>
<context>
    <name>ZCNCReportImpresorInformes</name>
    <message>
        <source>Informe personalizable</source>
        <translation>Customisable report</translation>
    </message>
    <message>
        <source>Un informe personalizable no se puede mostrar aquí: no hay ventana</source>
        <translation>A customisable report cannot be shown here: there is no window</translation>
    </message>
    <message>
        <source>La impresora lógica %1 no está conectada, y aquí no hay a quién preguntar</source>
        <translation>The logical printer %1 is not connected, and there is nobody here to ask</translation>
    </message>
    <message>
        <source>No se encuentra la impresora %1, conectada a %2</source>
        <translation>The printer %1, connected to %2, cannot be found</translation>
    </message>
    <message>
        <source>Previsualización</source>
        <translation>Preview</translation>
    </message>
    <message>
        <source>Ejecutando informe...</source>
        <translation>Running report...</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Informe: %1</source>
        <translation>Report: %1</translation>
    </message>
</context>
<context>
    <name>ZCNaveganteDlg</name>
    <message>
        <source>maestros</source>
        <translation>masters</translation>
    </message>
    <message>
        <source>plurales de uno</source>
        <translation>plurals of one</translation>
    </message>
    <message>
        <source>plurales de todos</source>
        <translation>plurals of all</translation>
    </message>
    <message>
        <source>Navegante %1: %2</source>
        <translation>Navigator %1: %2</translation>
    </message>
    <message>
        <source>Objetos visuales</source>
        <translation>Visual objects</translation>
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
    <name>ZCPVCDlg</name>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
</context>
<context>
    <name>ZCPVControl</name>
    <message>
        <source>«%1» no ha encontrado nada.</source>
        <translation>&quot;%1&quot; has found nothing.</translation>
    </message>
    <message>
        <source>Hay %1 fichas marcadas, de %2. ¿Con cuáles se hace?</source>
        <translation>%1 of %2 records are marked. Which ones are meant?</translation>
    </message>
    <message>
        <source>Con las %1 marcadas</source>
        <translation>The %1 marked ones</translation>
    </message>
    <message>
        <source>Con las %1</source>
        <translation>All %1</translation>
    </message>
    <message>
        <source>Esta ficha todavía no está guardada: lo que añada aquí no sería de nadie</source>
        <translation>This record is not stored yet: what you add here would belong to nobody</translation>
    </message>
    <message>
        <source>Vistas alternativas</source>
        <translation>Alternative views</translation>
    </message>
    <message>
        <source>Exportar a xml</source>
        <translation>Export to xml</translation>
    </message>
    <message>
        <source>Ficheros xml (*.xml)</source>
        <translation>Xml files (*.xml)</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Fichero xml guardado correctamente:
%1</source>
        <translation>Xml file saved:
%1</translation>
    </message>
    <message>
        <source>El servidor ha deshecho lo que estaba a medias, y el proceso no ha terminado. Lo que ha escrito usted sigue ahí.</source>
        <translation>The server has undone what was not finished, and the process has not ended. What you have written is still there.</translation>
    </message>
    <message>
        <source>No se ha podido guardar el fichero %1:
%2.</source>
        <translation>The file %1 could not be saved:
%2.</translation>
    </message>
    <message>
        <source>Elija antes una ficha en la lista.</source>
        <translation>First choose a record in the list.</translation>
    </message>
    <message>
        <source>«%1» trabaja con una ficha de «%2». Elíjala antes en una lista o ábrala.</source>
        <translation>&quot;%1&quot; works on a record of &quot;%2&quot;. First choose it in a list, or open it.</translation>
    </message>
    <message>
        <source>«%1» trabaja con una lista de «%2». Ábrala antes.</source>
        <translation>&quot;%1&quot; works on a list of &quot;%2&quot;. Open it first.</translation>
    </message>
    <message>
        <source>«%1» no hace nada en esta ventana.</source>
        <translation>&quot;%1&quot; does nothing in this window.</translation>
    </message>
    <message>
        <source>Eso no se puede hacer en un árbol. Hágalo en una lista.</source>
        <translation>That cannot be done in a tree. Do it in a list.</translation>
    </message>
</context>
<context>
    <name>ZCPVControlAlternadorLista</name>
    <message>
        <source>Siguiente</source>
        <translation>Next</translation>
    </message>
    <message>
        <source>Anterior</source>
        <translation>Previous</translation>
    </message>
</context>
<context>
    <name>ZCPVControlBlocFormularios</name>
    <message>
        <source>La ficha de %1 tiene cambios.
¿Desea realizar las modificaciones?</source>
        <translation>The record of %1 has changes.
Do you want to save them?</translation>
    </message>
    <message>
        <source>Lo escrito en la ficha de %1 no se ha guardado. ¿Descartarlo?</source>
        <translation>What was written in the record of %1 has not been saved. Discard it?</translation>
    </message>
</context>
<context>
    <name>ZCPVControlCeldas</name>
    <message>
        <source>Lo escrito en la fila no se ha guardado. ¿Descartarlo?</source>
        <translation>What was written in the row has not been saved. Discard it?</translation>
    </message>
</context>
<context>
    <name>ZCPVControlFormulario</name>
    <message>
        <source>El subformulario QML %1 no es de la misma tabla que el formulario principal</source>
        <translation>The QML subform %1 is not of the same table as the main form</translation>
    </message>
    <message>
        <source>El subformulario %1 no es de la misma tabla que el formulario principal</source>
        <translation>The subform %1 is not of the same table as the main form</translation>
    </message>
    <message>
        <source>Error. Formulario incluido dentro de si mismo</source>
        <translation>Error. Form included in itself</translation>
    </message>
    <message>
        <source>La ficha de %1 ya no existe.</source>
        <translation>The record of %1 no longer exists.</translation>
    </message>
    <message>
        <source>Ha cambiado la misma ficha en otro panel.</source>
        <translation>You have changed the same record in another panel.</translation>
    </message>
    <message>
        <source>No se ha podido bloquear la ficha de %1</source>
        <translation>The record of %1 could not be locked</translation>
    </message>
    <message>
        <source>Bloqueo de ficha</source>
        <translation>Record lock</translation>
    </message>
    <message>
        <source>Modificación ficha %1</source>
        <translation>Modify record %1</translation>
    </message>
    <message>
        <source>Error al modificar ficha de: %1</source>
        <translation>Error modifying the record of: %1</translation>
    </message>
    <message>
        <source>Error al dar alta de ficha de: %1</source>
        <translation>Error adding the record of: %1</translation>
    </message>
    <message>
        <source>Error al eliminar ficha de: %1</source>
        <translation>Error deleting the record of: %1</translation>
    </message>
    <message>
        <source>Ya existe en %1</source>
        <translation>Already exists in %1</translation>
    </message>
    <message>
        <source>Alta ficha</source>
        <translation>New record</translation>
    </message>
    <message>
        <source>Alta ficha %1</source>
        <translation>New record %1</translation>
    </message>
    <message>
        <source>Baja ficha %1</source>
        <translation>Delete record %1</translation>
    </message>
    <message>
        <source>Eliminar extensión: %1</source>
        <translation>Delete extension: %1</translation>
    </message>
    <message>
        <source>Elimina la ficha de extensión: %1</source>
        <translation>Deletes the extension record: %1</translation>
    </message>
    <message>
        <source>Ya existe como %1</source>
        <translation>Already exists as %1</translation>
    </message>
    <message>
        <source>Crear extensión: %1</source>
        <translation>Create extension: %1</translation>
    </message>
    <message>
        <source>Crea la ficha de extensión: %1</source>
        <translation>Creates the extension record: %1</translation>
    </message>
    <message>
        <source>Extender ficha</source>
        <translation>Extend record</translation>
    </message>
    <message>
        <source>Extensión de ficha</source>
        <translation>Record extension</translation>
    </message>
    <message>
        <source>¿Está seguro de crear la extensión %1?</source>
        <translation>Do you really want to create the extension %1?</translation>
    </message>
    <message>
        <source>Eliminar ficha de extensión</source>
        <translation>Delete extension record</translation>
    </message>
    <message>
        <source>¿Está seguro de eliminar la extensión %1?</source>
        <translation>Do you really want to delete the extension %1?</translation>
    </message>
    <message>
        <source>La ficha de %1 se ha guardado con el código %2, y no con %3.</source>
        <translation>The record of %1 has been stored with the code %2, and not with %3.</translation>
    </message>
    <message>
        <source>La ficha de %1 está vacía.

Rellene algún campo..</source>
        <translation>The record of %1 is empty.

Fill in some field.</translation>
    </message>
    <message>
        <source>Elimina ficha %1</source>
        <translation>Delete record %1</translation>
    </message>
    <message>
        <source>La ficha de %1 ha cambiado. ¿Guardar los cambios?</source>
        <translation>The record of %1 has changed. Save the changes?</translation>
    </message>
    <message>
        <source>¿Confirma alta de %1?</source>
        <translation>Add the new %1?</translation>
    </message>
    <message>
        <source>La ficha de %1 ha cambiado. ¿Está seguro de cancelarla?</source>
        <translation>The record of %1 has changed. Do you really want to discard the changes?</translation>
    </message>
    <message>
        <source>¿Eliminar %1?</source>
        <translation>Delete %1?</translation>
    </message>
    <message>
        <source>La ficha de %1 ha cambiado.</source>
        <translation>The record of %1 has changed.</translation>
    </message>
    <message>
        <source>Hay %1 operaciones en la transacción.</source>
        <translation>There are %1 operations in the transaction.</translation>
    </message>
    <message>
        <source>¿Está seguro de deshacer todos los cambios?</source>
        <translation>Do you really want to undo all changes?</translation>
    </message>
    <message>
        <source>&quot;%1&quot; no puede quedar vacío: elija uno.</source>
        <translation>&quot;%1&quot; cannot stay empty: choose one.</translation>
    </message>
    <message>
        <source>La ficha nueva de %1 ya existe, porque se le ha añadido algo. ¿Eliminarla con todo lo que se le ha añadido?</source>
        <translation>The new record of %1 exists already, since something was added to it. Delete it with all that was added to it?</translation>
    </message>
    <message>
        <source>Hay 1 operación en la transacción.</source>
        <translation>There is 1 operation in the transaction.</translation>
    </message>
    <message>
        <source>Así no se puede guardar: falta algo para que se pueda pulsar &quot;%1&quot;.</source>
        <translation>It cannot be saved like this: something is missing before &quot;%1&quot; can be pressed.</translation>
    </message>
    <message>
        <source>El servidor no contesta. Lo que ya ha añadido aquí se guardará en cuanto vuelva: no hace falta repetirlo.</source>
        <translation>The server does not answer. What you have added here already will be stored as soon as it is back: there is no need to repeat it.</translation>
    </message>
    <message>
        <source>No se ha podido guardar. Lo que ha escrito sigue en la pantalla.</source>
        <translation>It could not be saved. What you have written is still on the screen.</translation>
    </message>
    <message>
        <source>&quot;%1&quot; no es un valor para &quot;%2&quot;. %3</source>
        <translation>&quot;%1&quot; is no value for &quot;%2&quot;. %3</translation>
    </message>
</context>
<context>
    <name>ZCPVControlLista</name>
    <message>
        <source>Ordenar</source>
        <translation>Sort</translation>
    </message>
    <message>
        <source>Modificar campo si...</source>
        <translation>Modify field if...</translation>
    </message>
    <message>
        <source>Modificar campo</source>
        <translation>Modify field</translation>
    </message>
    <message>
        <source>Modifica campo</source>
        <translation>Modify field</translation>
    </message>
    <message>
        <source>Copiando %1 %2...</source>
        <translation>Copying %1 %2...</translation>
    </message>
    <message>
        <source>Condición: qué %1 se ven</source>
        <translation>Condition: which %1 are shown</translation>
    </message>
    <message>
        <source>Condición: en qué %1 cambia «%2»</source>
        <translation>Condition: in which %1 &quot;%2&quot; changes</translation>
    </message>
    <message>
        <source>Nuevo contenido de «%1» en %2 %3:</source>
        <translation>New content of &quot;%1&quot; in %2 %3:</translation>
    </message>
    <message>
        <source>«%1» es la suma de %2. Si no es correcta, corrija allí lo que suma.</source>
        <translation>&quot;%1&quot; is the sum of %2. If it is wrong, correct there what is added up.</translation>
    </message>
    <message>
        <source>Esta lista no tiene formulario para eso.</source>
        <translation>This list has no form for that.</translation>
    </message>
    <message>
        <source>Aquí solo se elige una ficha. Para cambiarla, abra su lista.</source>
        <translation>Here you only choose a record. To change it, open its list.</translation>
    </message>
    <message>
        <source>Enviadas a la cesta «%1».</source>
        <translation>Sent to the basket &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>«%1» no es una condición: valdría para todas las fichas, o para ninguna. Diga con qué campo se compara, como en %2=%1</source>
        <translation>%1 is no condition: it would hold for all records, or for none. Say with which field it is compared, as in %2=%1</translation>
    </message>
    <message>
        <source>Ninguna ficha cumple la condición.</source>
        <translation>No record meets the condition.</translation>
    </message>
    <message>
        <source>El nuevo contenido se pide después.</source>
        <translation>The new content is asked for afterwards.</translation>
    </message>
    <message>
        <source>No ha escrito nada. ¿Borrar «%1» en %2 %3?</source>
        <translation>You have written nothing. Empty &quot;%1&quot; in %2 %3?</translation>
    </message>
    <message>
        <source>Esta ficha no se puede eliminar.</source>
        <translation>This record cannot be deleted.</translation>
    </message>
    <message>
        <source>Para eliminar la ficha pulse «%1».</source>
        <translation>To delete the record press &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>Quitar solo acorta esta lista. Lo que sale de ella sigue guardado.</source>
        <translation>Removing only shortens this list. What leaves it is still stored.</translation>
    </message>
    <message>
        <source>Ins</source>
        <translation>Ins</translation>
    </message>
    <message>
        <source>Del</source>
        <translation>Del</translation>
    </message>
    <message>
        <source>Lo que ha escrito no lleva a ninguna ficha. Intro lleva ahora a la marcada.</source>
        <translation>What you have typed leads to no record. Enter now leads to the marked one.</translation>
    </message>
</context>
<context>
    <name>ZCPVControlMultiPanel</name>
    <message>
        <source>La ficha ha sido modificada.
¿Desea guardar los cambios?</source>
        <translation>The record has been modified.
Do you want to save the changes?</translation>
    </message>
    <message>
        <source>Primer panel</source>
        <translation>First panel</translation>
    </message>
    <message>
        <source>Panel anterior</source>
        <translation>Previous panel</translation>
    </message>
    <message>
        <source>Panel siguiente</source>
        <translation>Next panel</translation>
    </message>
    <message>
        <source>Ultimo panel</source>
        <translation>Last panel</translation>
    </message>
    <message>
        <source>Lupa automática</source>
        <translation>Automatic lookup</translation>
    </message>
    <message>
        <source>10%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>15%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>20%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>25%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>33%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>50%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>75%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>100%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>125%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>150%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>200%</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation>Zoom</translation>
    </message>
    <message>
        <source>Ancho ítem:</source>
        <translation>Item width:</translation>
    </message>
    <message>
        <source>Alto ítem:</source>
        <translation>Item height:</translation>
    </message>
    <message>
        <source>%</source>
        <translation>%</translation>
    </message>
</context>
<context>
    <name>ZCPVControlMultiVistaArbol</name>
    <message>
        <source>Ins</source>
        <translation>Ins</translation>
    </message>
    <message>
        <source>Ctrl+Ins</source>
        <translation>Ctrl+Ins</translation>
    </message>
</context>
<context>
    <name>ZCPVControlPrintPreview</name>
    <message>
        <source>El informe %1 tiene agrupamientos que marcan el orden</source>
        <translation>The report %1 has groups that set the order</translation>
    </message>
    <message>
        <source>Invertir informe</source>
        <translation>Invert report</translation>
    </message>
    <message>
        <source>Ordenar informe</source>
        <translation>Sort report</translation>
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
        <source>Ajustar ancho</source>
        <translation>Fit width</translation>
    </message>
    <message>
        <source>Ajustar página</source>
        <translation>Fit page</translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation>Zoom</translation>
    </message>
    <message>
        <source>Aumentar zoom</source>
        <translation>Zoom in</translation>
    </message>
    <message>
        <source>Reducir zoom</source>
        <translation>Zoom out</translation>
    </message>
    <message>
        <source>Orientación vertical</source>
        <translation>Portrait</translation>
    </message>
    <message>
        <source>Orientación horizontal</source>
        <translation>Landscape</translation>
    </message>
    <message>
        <source>Primera página</source>
        <translation>First page</translation>
    </message>
    <message>
        <source>Página anterior</source>
        <translation>Previous page</translation>
    </message>
    <message>
        <source>Página</source>
        <translation>Page</translation>
    </message>
    <message>
        <source>Página siguiente</source>
        <translation>Next page</translation>
    </message>
    <message>
        <source>Ultima página</source>
        <translation>Last page</translation>
    </message>
    <message>
        <source>Vista página simple</source>
        <translation>Single page view</translation>
    </message>
    <message>
        <source>Vista doble página</source>
        <translation>Two page view</translation>
    </message>
    <message>
        <source>Vista múltiples páginas</source>
        <translation>Multiple page view</translation>
    </message>
    <message>
        <source>Configurar página</source>
        <translation>Page setup</translation>
    </message>
    <message>
        <source>Imprimir</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Cerrar</source>
        <translation>Close</translation>
    </message>
</context>
<context>
    <name>ZCPVControlRejilla</name>
    <message>
        <source>Empiece antes a escribir en la fila cuyo maestro busca.</source>
        <translation>First begin to write in the row whose master you are looking for.</translation>
    </message>
</context>
<context>
    <name>ZCPVControlTitanGrid</name>
    <message>
        <source>Opciones avanzadas</source>
        <translation>Advanced options</translation>
    </message>
    <message>
        <source>No hay ninguna impresora que se llame %1.</source>
        <translation>There is no printer called %1.</translation>
    </message>
    <message>
        <source>Exportar a pdf</source>
        <translation>Export to pdf</translation>
    </message>
    <message>
        <source>Pdf file (*.pdf)</source>
        <translation>Pdf file (*.pdf)</translation>
    </message>
    <message>
        <source>No se ha podido guardar la configuración de la rejilla.</source>
        <translation>The settings of the grid could not be saved.</translation>
    </message>
    <message>
        <source>No se ha podido borrar la configuración guardada de la rejilla.</source>
        <translation>The saved settings of the grid could not be deleted.</translation>
    </message>
    <message>
        <source>Se ha dejado de calcular &quot;%1&quot;: sus grupos y sumas son los de antes. Se calculan de nuevo al volver a esta vista.</source>
        <translation>&quot;%1&quot; has not been computed to its end: its groups and sums are those of before. They are computed anew when you come back to this view.</translation>
    </message>
</context>
<context>
    <name>ZCProcesador</name>
    <message>
        <source>La transacción %1 ha sido deshecha</source>
        <translation>The transaction %1 has been undone</translation>
    </message>
    <message>
        <source>No se puede leer el dibujo de %1</source>
        <translation>The drawing of %1 cannot be read</translation>
    </message>
    <message>
        <source>Seleccionar fichero</source>
        <translation>Choose a file</translation>
    </message>
    <message>
        <source>Seleccionar directorio</source>
        <translation>Choose a folder</translation>
    </message>
    <message>
        <source>Falta el dato. Escríbalo, o cancele.</source>
        <translation>The value is missing. Type it, or cancel.</translation>
    </message>
    <message>
        <source>Introducir dato</source>
        <translation>Enter a value</translation>
    </message>
    <message>
        <source>El proceso %1 ha fallado en el servidor. El registro del servidor dice por qué: avise al administrador.</source>
        <translation>The process %1 has failed on the server. The log of the server says why: tell the administrator.</translation>
    </message>
    <message>
        <source>No se ha guardado la ficha</source>
        <translation>The record has not been saved</translation>
    </message>
    <message>
        <source>El proceso %1 no se ha ejecutado en el servidor.</source>
        <translation>The process %1 has not been run on the server.</translation>
    </message>
    <message>
        <source>El proceso %1 ha fallado en el servidor.</source>
        <translation>The process %1 has failed on the server.</translation>
    </message>
</context>
<context>
    <name>ZCRejillaModel</name>
    <message>
        <source>...</source>
        <translation>...</translation>
    </message>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Sí</source>
        <translation>Yes</translation>
    </message>
</context>
<context>
    <name>ZCRejillaProModel</name>
    <message>
        <source>Baja ficha %1: %2</source>
        <translation>Delete record %1: %2</translation>
    </message>
</context>
<context>
    <name>ZCRunTablaMemClient</name>
    <message>
        <source>el fin de otra escritura</source>
        <translation>the end of another write</translation>
    </message>
    <message>
        <source>Tabla %1</source>
        <translation>Table %1</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Regeneración de índices</source>
        <translation>Rebuilding indexes</translation>
    </message>
</context>
<context>
    <name>ZCRunView</name>
    <message>
        <source>Procesos de &amp;ficha</source>
        <translation>&amp;Record processes</translation>
    </message>
    <message>
        <source>Procesos de &amp;lista</source>
        <translation>&amp;List processes</translation>
    </message>
</context>
<context>
    <name>ZCTabladirRunView</name>
    <message>
        <source>Esta seguro de eliminar: %1</source>
        <translation>Do you really want to delete: %1</translation>
    </message>
    <message>
        <source>Baja ficha %1: %2</source>
        <translation>Delete record %1: %2</translation>
    </message>
</context>
<context>
    <name>ZCTitanGridModel</name>
    <message>
        <source>ordenar</source>
        <translation>sort</translation>
    </message>
    <message>
        <source>filtrar</source>
        <translation>filter</translation>
    </message>
    <message>
        <source>acumular</source>
        <translation>add up</translation>
    </message>
    <message>
        <source>%1 %2 %3...</source>
        <translation>%1 %2 %3...</translation>
    </message>
    <message>
        <source>Preparando </source>
        <translation>Preparing </translation>
    </message>
    <message>
        <source>, </source>
        <translation>, </translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Realizando </source>
        <translation>Performing </translation>
    </message>
</context>
<context>
    <name>ZCTrabajoImpresion</name>
    <message>
        <source>No se puede escribir %1: %2</source>
        <translation>Cannot write %1: %2</translation>
    </message>
</context>
<context>
    <name>ZConfigImpresorasLogicasDlg</name>
    <message>
        <source>Conexiones a impresoras</source>
        <translation>Printer connections</translation>
    </message>
    <message>
        <source>Impresoras lógicas</source>
        <translation>Logical printers</translation>
    </message>
    <message>
        <source>No se han podido guardar las conexiones a impresoras: valen hasta que salga del programa</source>
        <translation>The printer connections could not be saved: they hold until you leave the program</translation>
    </message>
    <message>
        <source>Conectar impresora</source>
        <translation>Connect printer</translation>
    </message>
    <message>
        <source>Salir</source>
        <translation>Exit</translation>
    </message>
</context>
<context>
    <name>ZEditorMaestro</name>
    <message>
        <source>Hay más de uno.</source>
        <translation>There is more than one.</translation>
    </message>
    <message>
        <source>Hay más de uno: este es el %1.</source>
        <translation>There is more than one: this is %1.</translation>
    </message>
    <message>
        <source>En &quot;%1&quot; no hay &quot;%2&quot; así.</source>
        <translation>There is no such &quot;%2&quot; in &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>No está en la lista.</source>
        <translation>It is not in the list.</translation>
    </message>
    <message>
        <source>Ningún nombre de &quot;%1&quot; empieza así.</source>
        <translation>No name in &quot;%1&quot; begins so.</translation>
    </message>
    <message>
        <source>Pulse &quot;%1&quot; para buscar dentro de los nombres.</source>
        <translation>Press &quot;%1&quot; to look inside of names.</translation>
    </message>
    <message>
        <source>No puede quedar vacío.</source>
        <translation>It cannot be left empty.</translation>
    </message>
    <message>
        <source>No se ha podido buscar.</source>
        <translation>The search could not be made.</translation>
    </message>
    <message>
        <source>No se puede buscar por &quot;%1&quot;.</source>
        <translation>One cannot search by &quot;%1&quot;.</translation>
    </message>
    <message>
        <source>Elija antes &quot;%1&quot;.</source>
        <translation>Choose &quot;%1&quot; first.</translation>
    </message>
</context>
<context>
    <name>ZNumberSpinBox</name>
    <message>
        <source>Tiene que estar entre %1 y %2.</source>
        <translation>It has to be between %1 and %2.</translation>
    </message>
</context>
<context>
    <name>ZQmlListModel</name>
    <message>
        <source>La tabla origen del proceso no es la actual</source>
        <translation>The source table of the process is not the current one</translation>
    </message>
    <message>
        <source>No se ha podido leer la ficha seleccionada</source>
        <translation>The selected record could not be read</translation>
    </message>
    <message>
        <source>No hay ficha seleccionada</source>
        <translation>No record is selected</translation>
    </message>
    <message>
        <source>Proceso inexistente</source>
        <translation>The process does not exist</translation>
    </message>
    <message>
        <source>%1.
Proceso %2 no ejecutado</source>
        <translation>%1.
Process %2 not run</translation>
    </message>
</context>
<context>
    <name>ZTreeWidget</name>
    <message>
        <source>Permite dar de alta una ficha de la tabla seleccionada</source>
        <translation>Adds a record to the selected table</translation>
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
        <source>&amp;Modificación de ficha</source>
        <translation>&amp;Modify record</translation>
    </message>
    <message>
        <source>Permite modificar una ficha de la tabla seleccionada</source>
        <translation>Modifies a record of the selected table</translation>
    </message>
    <message>
        <source>&amp;Alta de %1</source>
        <translation>&amp;New %1</translation>
    </message>
    <message>
        <source>Nuevo subítem</source>
        <translation>New subitem</translation>
    </message>
    <message>
        <source>Nuevo ítem</source>
        <translation>New item</translation>
    </message>
</context>
</TS>
