<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
<context>
    <name>DuracionTarea</name>
    <message>
        <source>día</source>
        <translation>day</translation>
    </message>
    <message>
        <source>días</source>
        <translation>days</translation>
    </message>
    <message>
        <source>hora</source>
        <translation>hour</translation>
    </message>
    <message>
        <source>horas</source>
        <translation>hours</translation>
    </message>
    <message>
        <source>minuto</source>
        <translation>minute</translation>
    </message>
    <message>
        <source>minutos</source>
        <translation>minutes</translation>
    </message>
    <message>
        <source>seg</source>
        <translation>sec</translation>
    </message>
    <message>
        <source>segs</source>
        <translation>secs</translation>
    </message>
    <message>
        <source>mseg</source>
        <translation>msec</translation>
    </message>
    <message>
        <source>msegs</source>
        <translation>msecs</translation>
    </message>
</context>
<context>
    <name>ErroresZatp</name>
    <message>
        <source>Se ha perdido la conexión con el servidor. Inténtelo otra vez.</source>
        <translation>The connection to the server was lost. Try again.</translation>
    </message>
    <message>
        <source>Se ha cancelado.</source>
        <translation>Cancelled.</translation>
    </message>
    <message>
        <source>El servidor no entiende lo que se le pide: quizá es de otra versión.</source>
        <translation>The server does not understand the request: it may be of another version.</translation>
    </message>
    <message>
        <source>El usuario o la contraseña no son correctos.</source>
        <translation>User or password are wrong.</translation>
    </message>
    <message>
        <source>El servidor no tiene esa solución, o no hay permiso para verla.</source>
        <translation>The server does not have that solution, or you may not see it.</translation>
    </message>
    <message>
        <source>El servidor no tiene ese proyecto, o no hay permiso para verlo.</source>
        <translation>The server does not have that project, or you may not see it.</translation>
    </message>
    <message>
        <source>Ya hay otro con ese nombre.</source>
        <translation>There is another one with that name already.</translation>
    </message>
    <message>
        <source>El servidor ya no lo tiene.</source>
        <translation>The server does not have it any more.</translation>
    </message>
    <message>
        <source>La sesión con el servidor ha terminado. Entre otra vez.</source>
        <translation>The session with the server has ended. Sign in again.</translation>
    </message>
    <message>
        <source>No tiene permiso. El administrador puede dárselo.</source>
        <translation>You do not have the permission. The administrator can give it to you.</translation>
    </message>
    <message>
        <source>El servidor no lo ha aceptado.</source>
        <translation>The server has not accepted it.</translation>
    </message>
    <message>
        <source>Lo está modificando otra persona.</source>
        <translation>Somebody else is changing it.</translation>
    </message>
    <message>
        <source>Ya no lo está editando usted.</source>
        <translation>You are not editing it any more.</translation>
    </message>
    <message>
        <source>La aplicación ya no está instalada en el servidor.</source>
        <translation>The application is not installed on the server any more.</translation>
    </message>
    <message>
        <source>El servidor tiene otra versión de la aplicación. Cierre el programa y entre otra vez.</source>
        <translation>The server has another version of the application. Close the program and sign in again.</translation>
    </message>
    <message>
        <source>El servidor ha deshecho lo que estaba a medias. Compruebe qué se ha guardado.</source>
        <translation>The server has undone what was not finished. Check what has been saved.</translation>
    </message>
    <message>
        <source>Otro usuario está modificando la ficha. Pruebe otra vez dentro de un momento.</source>
        <translation>Another user is changing the record. Try again in a moment.</translation>
    </message>
    <message>
        <source>Hay otras fichas que dependen de ella.</source>
        <translation>Other records depend on it.</translation>
    </message>
    <message>
        <source>El servidor no puede leer sus datos. Avise al administrador.</source>
        <translation>The server cannot read its data. Tell the administrator.</translation>
    </message>
    <message>
        <source>El servidor no puede guardar: quizá su disco está lleno, o su base de datos no contesta. Avise al administrador.</source>
        <translation>The server cannot save: its disk may be full, or its database does not answer. Tell the administrator.</translation>
    </message>
    <message>
        <source>Hay alguien trabajando con la aplicación.</source>
        <translation>Somebody is working with the application.</translation>
    </message>
    <message>
        <source>La aplicación está detenida mientras el administrador trabaja en ella. Inténtelo más tarde.</source>
        <translation>The application is stopped while the administrator works on it. Try later.</translation>
    </message>
    <message>
        <source>Ese usuario está trabajando.</source>
        <translation>That user is at work.</translation>
    </message>
    <message>
        <source>El servidor no contesta. Compruebe la dirección y que esté en marcha.</source>
        <translation>The server does not answer. Check the address, and that it is running.</translation>
    </message>
    <message>
        <source>Ya hay otra ficha con ese código.</source>
        <translation>There is another record with that code already.</translation>
    </message>
    <message>
        <source>El código no es válido.</source>
        <translation>The code is not valid.</translation>
    </message>
    <message>
        <source>Ya hay otra ficha con los mismos datos, y no se pueden repetir.</source>
        <translation>There is another record with the same data, which may not be repeated.</translation>
    </message>
    <message>
        <source>La ficha ha dejado de estar reservada. Ábrala otra vez.</source>
        <translation>The record is not reserved any more. Open it again.</translation>
    </message>
    <message>
        <source>No cumple una regla de la aplicación.</source>
        <translation>It breaks a rule of the application.</translation>
    </message>
    <message>
        <source>El servidor lo ha rechazado sin decir por qué.</source>
        <translation>The server has refused it without saying why.</translation>
    </message>
    <message>
        <source>Está instalada en el servidor, con sus datos.</source>
        <translation>It is installed on the server, with its data.</translation>
    </message>
    <message>
        <source>La aplicación pide a un proceso lo que no puede hacer. Avise a quien la ha hecho.</source>
        <translation>The application asks a process for what it cannot do. Tell whoever made it.</translation>
    </message>
    <message>
        <source>Esta versión está anticuada. Instale la nueva.</source>
        <translation>This version is outdated. Install the new one.</translation>
    </message>
    <message>
        <source>Este programa y el servidor son de versiones diferentes. Instale la misma en ambos.</source>
        <translation>This program and the server are of different versions. Install the same one on both.</translation>
    </message>
    <message>
        <source>Otra solución se apoya en ella.</source>
        <translation>Another solution is built on it.</translation>
    </message>
    <message>
        <source>Todavía hay procesos en marcha. Espere a que acaben.</source>
        <translation>Processes are still running. Wait until they end.</translation>
    </message>
    <message>
        <source>La cuenta está bloqueada. Espere unos minutos o hable con el administrador.</source>
        <translation>The account is blocked. Wait some minutes, or talk to the administrator.</translation>
    </message>
    <message>
        <source>El servidor no puede guardar una solución con ese nombre.</source>
        <translation>The server cannot keep a solution under that name.</translation>
    </message>
    <message>
        <source>En esa carpeta están los datos de una aplicación.</source>
        <translation>That folder holds the data of an application.</translation>
    </message>
    <message>
        <source>No hay cambios que guardar.</source>
        <translation>There are no changes to save.</translation>
    </message>
    <message>
        <source>En ese fichero están los datos de una aplicación.</source>
        <translation>That file holds the data of an application.</translation>
    </message>
    <message>
        <source>Lo que estaba a medias ya se ha guardado.</source>
        <translation>What was not finished has been saved already.</translation>
    </message>
    <message>
        <source>Trabaja en ella una tarea. Espere a que acabe.</source>
        <translation>A task is working on it. Wait until it ends.</translation>
    </message>
    <message>
        <source>Otro usuario está trabajando con los mismos datos. Inténtelo más tarde.</source>
        <translation>Another user is working with the same data. Try later.</translation>
    </message>
    <message>
        <source>El servidor no puede copiar los datos. Avise al administrador.</source>
        <translation>The server cannot copy the data. Tell the administrator.</translation>
    </message>
    <message>
        <source>Lo que contesta en esa dirección no es un servidor de esta aplicación. Compruebe la dirección y el puerto.</source>
        <translation>What answers at that address is no server of this application. Check address and port.</translation>
    </message>
    <message>
        <source>El servidor solo admite conexiones cifradas. Ponga zatps:// al principio de su dirección.</source>
        <translation>The server only takes encrypted connections. Begin its address with zatps://.</translation>
    </message>
    <message>
        <source>Un proceso de la aplicación ha fallado en el servidor. Avise al administrador: el registro del servidor dice por qué.</source>
        <translation>A process of the application has failed on the server. Tell the administrator: the log of the server says why.</translation>
    </message>
    <message>
        <source>La ficha ya no existe: alguien la ha eliminado.</source>
        <translation>The record is gone: somebody has deleted it.</translation>
    </message>
    <message>
        <source>Otro usuario, o usted en otra ventana, ha cambiado la ficha mientras tanto.</source>
        <translation>Another user, or you in another window, has changed the record in the meantime.</translation>
    </message>
    <message>
        <source>Este equipo no conoce el certificado de %1 (%2). Si es el suyo, póngalo entre los que conoce, con update-ca-certificates.</source>
        <translation>This computer does not know the certificate of %1 (%2). If it is the right one, add it to those that it knows, with update-ca-certificates.</translation>
    </message>
    <message>
        <source>%1 no cumple una regla.</source>
        <translation>%1 breaks a rule.</translation>
    </message>
</context>
<context>
    <name>EsNombrePathValido</name>
    <message>
        <source>El nombre no puede estar vacío</source>
        <translation>The name cannot be empty</translation>
    </message>
    <message>
        <source>El nombre no puede contener los caracteres .,-,&apos; &apos; al principio ni .,&apos; &apos; al final</source>
        <translation>The name cannot begin with . , - &apos; or a space, nor end with . , &apos; or a space</translation>
    </message>
    <message>
        <source>El nombre no puede contener caracteres especiales (&lt;&gt;:&quot;/\|?]*)</source>
        <translation>The name cannot contain special characters (&lt;&gt;:&quot;/\|?]*)</translation>
    </message>
    <message>
        <source>El nombre no puede contener acentos</source>
        <translation>The name cannot contain accents</translation>
    </message>
    <message>
        <source>El nombre esta reservado(CON,PRN,AUX,CLOCK,NUL,COM[1-9],LPT[1-9]))</source>
        <translation>The name is reserved (CON,PRN,AUX,CLOCK,NUL,COM[1-9],LPT[1-9])</translation>
    </message>
</context>
<context>
    <name>FicheroAdjuntoBits</name>
    <message>
        <source>Todos</source>
        <translation>All</translation>
    </message>
    <message>
        <source>32 bits</source>
        <translation>32 bits</translation>
    </message>
    <message>
        <source>64 bits</source>
        <translation>64 bits</translation>
    </message>
</context>
<context>
    <name>FuncionesScript</name>
    <message>
        <source>Aquí no se puede preguntar al usuario: %1</source>
        <translation>The user cannot be asked here: %1</translation>
    </message>
    <message>
        <source>Aquí no se puede usar %1</source>
        <translation>%1 cannot be used here</translation>
    </message>
    <message>
        <source>La expresión regular tiene demasiados paréntesis, unos dentro de otros</source>
        <translation>The regular expression has too many nested parentheses</translation>
    </message>
</context>
<context>
    <name>InstalacionConsultada</name>
    <message>
        <source>Hay que esperar a que terminen:</source>
        <translation>Wait until these have ended:</translation>
    </message>
</context>
<context>
    <name>InstaladorSolucion</name>
    <message>
        <source>En el servidor no ha cambiado nada.</source>
        <translation>Nothing has changed on the server.</translation>
    </message>
    <message>
        <source>Cuando se instale otra vez, se hará lo que falta.</source>
        <translation>What is missing will be done when it is installed again.</translation>
    </message>
    <message>
        <source>No se sabe si el servidor ha terminado lo último que se le pidió.</source>
        <translation>It is not known whether the server has finished what it was last asked for.</translation>
    </message>
    <message>
        <source>De %1 ya están en el servidor: %2.</source>
        <translation>Of %1, these are already on the server: %2.</translation>
    </message>
    <message>
        <source>%1 está en el servidor, pero no se ha instalado.</source>
        <translation>%1 is on the server, but has not been installed.</translation>
    </message>
    <message>
        <source>No se puede leer el paquete de instalación.</source>
        <translation>The installation package cannot be read.</translation>
    </message>
    <message>
        <source>No se ha podido llevar %1 al servidor.</source>
        <translation>%1 could not be taken to the server.</translation>
    </message>
    <message>
        <source>Se lleva la solución al servidor</source>
        <translation>Taking the solution to the server</translation>
    </message>
    <message>
        <source>No se puede cambiar %1.</source>
        <translation>%1 cannot be changed.</translation>
    </message>
    <message>
        <source>%1 está abierto aquí para modificarlo. Guárdelo y deje de editarlo antes de instalar.</source>
        <translation>%1 is open here for changes. Save it and stop editing it before you install.</translation>
    </message>
    <message>
        <source>%1 está en otra solución de ese servidor.</source>
        <translation>%1 belongs to another solution of that server.</translation>
    </message>
    <message>
        <source>Alguien acaba de guardar %1 en el servidor. Vuelva a intentarlo.</source>
        <translation>Somebody has just saved %1 on the server. Please try again.</translation>
    </message>
    <message>
        <source>Se guarda %1</source>
        <translation>Saving %1</translation>
    </message>
    <message>
        <source>No se ha podido guardar %1 en el servidor.</source>
        <translation>%1 could not be saved on the server.</translation>
    </message>
    <message>
        <source>Se instala %1</source>
        <translation>Installing %1</translation>
    </message>
    <message>
        <source>No se ha podido instalar %1.</source>
        <translation>%1 could not be installed.</translation>
    </message>
    <message>
        <source>La versión nueva de %1 está en el servidor, pero no se ha instalado. Quien trabaja con ella sigue con la de antes.</source>
        <translation>The new version of %1 is on the server, but has not been installed. Whoever works with it goes on with the one before.</translation>
    </message>
    <message>
        <source>No se puede guardar en este equipo la versión de %1 que hay en el servidor.</source>
        <translation>The version of %1 on the server cannot be kept on this computer.</translation>
    </message>
</context>
<context>
    <name>Map</name>
    <message>
        <source>Hay más de %1 caminos entre las dos tablas: sólo se dan los primeros</source>
        <translation>There are more than %1 ways between the two tables: only the first ones are given</translation>
    </message>
    <message>
        <source>El campo resolución dir ha de apuntar a la tabla para busquedas</source>
        <translation>The field &quot;resolution dir&quot; has to point to the table for searches</translation>
    </message>
</context>
<context>
    <name>MapActionComandos</name>
    <message>
        <source>Disparar objetos</source>
        <translation>Trigger objects</translation>
    </message>
    <message>
        <source>Ficha: Formulario de alta</source>
        <translation>Record: New record form</translation>
    </message>
    <message>
        <source>Ficha: Formulario de modificación</source>
        <translation>Record: Modification form</translation>
    </message>
    <message>
        <source>Ficha: Formulario de baja</source>
        <translation>Record: Deletion form</translation>
    </message>
    <message>
        <source>Ficha: Fundir ficha</source>
        <translation>Record: Merge record</translation>
    </message>
    <message>
        <source>Ficha: Alta de maestro</source>
        <translation>Record: New master</translation>
    </message>
    <message>
        <source>Ficha: Edición de maestro</source>
        <translation>Record: Edit master</translation>
    </message>
    <message>
        <source>Ficha: Localizar maestro</source>
        <translation>Record: Find master</translation>
    </message>
    <message>
        <source>Lista: Filtrar</source>
        <translation>List: Filter</translation>
    </message>
    <message>
        <source>Lista: Rebuscar</source>
        <translation>List: Search again</translation>
    </message>
    <message>
        <source>Lista: Modificar campo</source>
        <translation>List: Modify field</translation>
    </message>
    <message>
        <source>Lista: Modificar campo condicionado</source>
        <translation>List: Modify field conditionally</translation>
    </message>
    <message>
        <source>Lista: Multipartir</source>
        <translation>List: Split into many</translation>
    </message>
    <message>
        <source>Lista: Partir</source>
        <translation>List: Split</translation>
    </message>
    <message>
        <source>Lista: Reordenar</source>
        <translation>List: Sort</translation>
    </message>
    <message>
        <source>Lista: Invertir</source>
        <translation>List: Invert</translation>
    </message>
    <message>
        <source>Lista: Generar lista con seleccionados</source>
        <translation>List: New list with the selected ones</translation>
    </message>
    <message>
        <source>Lista: Quitar de la lista el seleccionado</source>
        <translation>List: Remove the selected one from the list</translation>
    </message>
    <message>
        <source>Lista: Campos duplicados</source>
        <translation>List: Duplicate fields</translation>
    </message>
    <message>
        <source>Lista: Combinar</source>
        <translation>List: Combine</translation>
    </message>
    <message>
        <source>Navegante: Navegar a plurales de uno</source>
        <translation>Navigator: Go to plurals of one</translation>
    </message>
    <message>
        <source>Navegante: Navegar a plurales de todos</source>
        <translation>Navigator: Go to plurals of all</translation>
    </message>
    <message>
        <source>Navegante: Navegar a maestros</source>
        <translation>Navigator: Go to masters</translation>
    </message>
    <message>
        <source>Archivo: Multitarea (Procesos, colas y servicios)</source>
        <translation>File: Multitasking (Processes, queues and services)</translation>
    </message>
    <message>
        <source>Archivo: Salir</source>
        <translation>File: Exit</translation>
    </message>
    <message>
        <source>Editar: Cortar</source>
        <translation>Edit: Cut</translation>
    </message>
    <message>
        <source>Editar: Copiar</source>
        <translation>Edit: Copy</translation>
    </message>
    <message>
        <source>Editar: Pegar</source>
        <translation>Edit: Paste</translation>
    </message>
    <message>
        <source>Ventana: Cerrar</source>
        <translation>Window: Close</translation>
    </message>
    <message>
        <source>Ventana: Cerrar todas</source>
        <translation>Window: Close all</translation>
    </message>
    <message>
        <source>Ventana: Cascada</source>
        <translation>Window: Cascade</translation>
    </message>
    <message>
        <source>Ventana: Mosaico</source>
        <translation>Window: Tile</translation>
    </message>
    <message>
        <source>Ventana: Panel anterior</source>
        <translation>Window: Previous panel</translation>
    </message>
    <message>
        <source>Ventana: Panel siguiente</source>
        <translation>Window: Next panel</translation>
    </message>
    <message>
        <source>Ver: Pantalla completa</source>
        <translation>View: Full screen</translation>
    </message>
    <message>
        <source>Ayuda: Ayuda</source>
        <translation>Help: Help</translation>
    </message>
    <message>
        <source>Ayuda: Acerca de...</source>
        <translation>Help: About...</translation>
    </message>
    <message>
        <source>Disparar señal</source>
        <translation>Emit signal</translation>
    </message>
    <message>
        <source>Archivo: Caché de fichas</source>
        <translation>File: Record cache</translation>
    </message>
    <message>
        <source>Página web</source>
        <translation>Web page</translation>
    </message>
    <message>
        <source>Ejecutar proceso 2º Plano</source>
        <translation>Run process in the background</translation>
    </message>
    <message>
        <source>Lista: generar vista con otro visor</source>
        <translation>List: new view with another viewer</translation>
    </message>
    <message>
        <source>Archivo: Modificar contraseña del usuario</source>
        <translation>File: Change the user&apos;s password</translation>
    </message>
    <message>
        <source>Archivo: Configurar impresoras lógicas</source>
        <translation>File: Set up logical printers</translation>
    </message>
    <message>
        <source>Página web con inspector</source>
        <translation>Web page with inspector</translation>
    </message>
    <message>
        <source>Mensajes y alertas</source>
        <translation>Messages and alerts</translation>
    </message>
</context>
<context>
    <name>MapAgrupamientoInformeOrdenes</name>
    <message>
        <source>Ascendente</source>
        <translation>Ascending</translation>
    </message>
    <message>
        <source>Descendente</source>
        <translation>Descending</translation>
    </message>
</context>
<context>
    <name>MapAuxModel</name>
    <message>
        <source>Manual</source>
        <translation>Manual</translation>
    </message>
    <message>
        <source>Al inicio</source>
        <translation>At the start</translation>
    </message>
    <message>
        <source>Al cambiar el seleccionado del modelo principal</source>
        <translation>When the selection of the main model changes</translation>
    </message>
    <message>
        <source>LISTA: Un modelo por cada ítem del modelo principal</source>
        <translation>LIST: One model for each item of the main model</translation>
    </message>
</context>
<context>
    <name>MapBlocFormulariosCambiosEnFicha</name>
    <message>
        <source>Pregunta</source>
        <translation>Ask</translation>
    </message>
    <message>
        <source>Acepta</source>
        <translation>Accept</translation>
    </message>
    <message>
        <source>Cancela</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>MapCalculoInformeModos</name>
    <message>
        <source>Acumulado</source>
        <translation>Accumulated</translation>
    </message>
    <message>
        <source>Absoluto</source>
        <translation>Absolute</translation>
    </message>
</context>
<context>
    <name>MapCampoClaveAuto</name>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Siguiente al último</source>
        <translation>Next after the last one</translation>
    </message>
    <message>
        <source>Contador en variable</source>
        <translation>Counter in a variable</translation>
    </message>
</context>
<context>
    <name>MapCampoDireccionesHermano</name>
    <message>
        <source>Anterior</source>
        <translation>Previous</translation>
    </message>
    <message>
        <source>Siguiente</source>
        <translation>Next</translation>
    </message>
</context>
<context>
    <name>MapCampoModosBuscar</name>
    <message>
        <source>Igual</source>
        <translation>Equal</translation>
    </message>
    <message>
        <source>Igual o mayor</source>
        <translation>Equal or greater</translation>
    </message>
    <message>
        <source>Igual o menor</source>
        <translation>Equal or less</translation>
    </message>
    <message>
        <source>Mayor</source>
        <translation>Greater</translation>
    </message>
    <message>
        <source>Menor</source>
        <translation>Less</translation>
    </message>
    <message>
        <source>Primero</source>
        <translation>First</translation>
    </message>
    <message>
        <source>Ultimo</source>
        <translation>Last</translation>
    </message>
</context>
<context>
    <name>MapCampoObjetos</name>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Texto enriquecido</source>
        <translation>Rich text</translation>
    </message>
    <message>
        <source>Binario</source>
        <translation>Binary</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
</context>
<context>
    <name>MapCampoPunteros</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Maestro</source>
        <translation>Master</translation>
    </message>
    <message>
        <source>Estática</source>
        <translation>Static</translation>
    </message>
    <message>
        <source>Indirecto real</source>
        <translation>Real indirect</translation>
    </message>
    <message>
        <source>Indirecto virtual</source>
        <translation>Virtual indirect</translation>
    </message>
    <message>
        <source>Singular de plural por posición</source>
        <translation>Singular of a plural by position</translation>
    </message>
    <message>
        <source>Singular de plural por índice</source>
        <translation>Singular of a plural by index</translation>
    </message>
    <message>
        <source>Hermano contiguo</source>
        <translation>Adjacent sibling</translation>
    </message>
    <message>
        <source>Maestro extensión</source>
        <translation>Extension master</translation>
    </message>
</context>
<context>
    <name>MapCampoTipos</name>
    <message>
        <source>Alfa 256</source>
        <translation>Alpha 256</translation>
    </message>
    <message>
        <source>Alfa 128</source>
        <translation>Alpha 128</translation>
    </message>
    <message>
        <source>Alfa 64</source>
        <translation>Alpha 64</translation>
    </message>
    <message>
        <source>Alfa 40</source>
        <translation>Alpha 40</translation>
    </message>
    <message>
        <source>Alfa Latin1</source>
        <translation>Alpha Latin1</translation>
    </message>
    <message>
        <source>Alfa UTF-16</source>
        <translation>Alpha UTF-16</translation>
    </message>
    <message>
        <source>Numérico</source>
        <translation>Numeric</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Hora</source>
        <translation>Time of day</translation>
    </message>
    <message>
        <source>Tiempo</source>
        <translation>Time</translation>
    </message>
    <message>
        <source>Booleano</source>
        <translation>Boolean</translation>
    </message>
    <message>
        <source>Objeto</source>
        <translation>Object</translation>
    </message>
    <message>
        <source>Fórmula numérica</source>
        <translation>Numeric formula</translation>
    </message>
    <message>
        <source>Fórmula alfabética</source>
        <translation>Alphabetic formula</translation>
    </message>
    <message>
        <source>Fórmula fecha</source>
        <translation>Date formula</translation>
    </message>
    <message>
        <source>Fórmula tiempo</source>
        <translation>Time formula</translation>
    </message>
    <message>
        <source>Fórmula plural</source>
        <translation>Plural formula</translation>
    </message>
    <message>
        <source>Fórmula dinámica</source>
        <translation>Dynamic formula</translation>
    </message>
    <message>
        <source>Puntero virtual</source>
        <translation>Virtual pointer</translation>
    </message>
</context>
<context>
    <name>MapCasilleroBarrasScroll</name>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
</context>
<context>
    <name>MapCasilleroComandos</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Editar sobre el casillero</source>
        <translation>Edit in the cell view</translation>
    </message>
    <message>
        <source>Ejecutar proceso</source>
        <translation>Run process</translation>
    </message>
    <message>
        <source>Abrir formulario de modificación</source>
        <translation>Open the modification form</translation>
    </message>
</context>
<context>
    <name>MapColaPrioridades</name>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Baja</source>
        <translation>Low</translation>
    </message>
    <message>
        <source>Muy baja</source>
        <translation>Very low</translation>
    </message>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>MapColumnaTiposAncho</name>
    <message>
        <source>Interactivo</source>
        <translation>Interactive</translation>
    </message>
    <message>
        <source>Fijo</source>
        <translation>Fixed</translation>
    </message>
    <message>
        <source>Máximo disponible</source>
        <translation>As much as there is</translation>
    </message>
    <message>
        <source>Adaptado al contenido</source>
        <translation>Fitted to the contents</translation>
    </message>
</context>
<context>
    <name>MapColumnaTiposContenidoPie</name>
    <message>
        <source>Sin Contenido</source>
        <translation>Without contents</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Suma acumulada de toda la columna</source>
        <translation>Accumulated sum of the whole column</translation>
    </message>
    <message>
        <source>Fórmula absoluta numérica</source>
        <translation>Absolute numeric formula</translation>
    </message>
    <message>
        <source>Fórmula acumulable</source>
        <translation>Accumulating formula</translation>
    </message>
</context>
<context>
    <name>MapColumnaTiposEditor</name>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
    <message>
        <source>Edición alfabética</source>
        <translation>Alphabetic editor</translation>
    </message>
    <message>
        <source>TextEditBrowser</source>
        <translation>TextEditBrowser</translation>
    </message>
    <message>
        <source>Edición numérica</source>
        <translation>Numeric editor</translation>
    </message>
    <message>
        <source>BoundFieldEdit</source>
        <translation>BoundFieldEdit</translation>
    </message>
    <message>
        <source>Edición Fecha/Hora</source>
        <translation>Date/Time editor</translation>
    </message>
    <message>
        <source>Edición Fecha</source>
        <translation>Date editor</translation>
    </message>
    <message>
        <source>Edición Hora</source>
        <translation>Time editor</translation>
    </message>
    <message>
        <source>ComboBox</source>
        <translation>ComboBox</translation>
    </message>
    <message>
        <source>ImageEdit</source>
        <translation>ImageEdit</translation>
    </message>
    <message>
        <source>Edición fórmula</source>
        <translation>Formula editor</translation>
    </message>
    <message>
        <source>Edición senda de fichero</source>
        <translation>File path editor</translation>
    </message>
    <message>
        <source>Edición senda de directorio</source>
        <translation>Directory path editor</translation>
    </message>
    <message>
        <source>Data Catcher Edit</source>
        <translation>Data Catcher Edit</translation>
    </message>
</context>
<context>
    <name>MapColumnaTiposMenuEdicionCuerpo</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Botón izquierda</source>
        <translation>Button on the left</translation>
    </message>
    <message>
        <source>Botón derecha</source>
        <translation>Button on the right</translation>
    </message>
    <message>
        <source>Botón oculto</source>
        <translation>Hidden button</translation>
    </message>
</context>
<context>
    <name>MapCompActModos</name>
    <message>
        <source>Acumular</source>
        <translation>Accumulate</translation>
    </message>
    <message>
        <source>Valor absoluto</source>
        <translation>Absolute value</translation>
    </message>
</context>
<context>
    <name>MapComponenteBusquedaMezclas</name>
    <message>
        <source>Cruzar</source>
        <translation>Intersect</translation>
    </message>
    <message>
        <source>Añadir</source>
        <translation>Add</translation>
    </message>
    <message>
        <source>Quitar</source>
        <translation>Remove</translation>
    </message>
</context>
<context>
    <name>MapComponenteBusquedaModos</name>
    <message>
        <source>Todo el fichero</source>
        <translation>The whole file</translation>
    </message>
    <message>
        <source>Parte izquierda clave</source>
        <translation>Left part of the key</translation>
    </message>
    <message>
        <source>Entre límites</source>
        <translation>Between limits</translation>
    </message>
</context>
<context>
    <name>MapControlBarrasHerramientas</name>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Iconos</source>
        <translation>Icons</translation>
    </message>
    <message>
        <source>Texto e iconos</source>
        <translation>Text and icons</translation>
    </message>
</context>
<context>
    <name>MapControlBarrasScroll</name>
    <message>
        <source>Automático</source>
        <translation>Automatic</translation>
    </message>
    <message>
        <source>Nunca</source>
        <translation>Never</translation>
    </message>
    <message>
        <source>Siempre</source>
        <translation>Always</translation>
    </message>
</context>
<context>
    <name>MapControlBordes</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Caja a nivel</source>
        <translation>Plain box</translation>
    </message>
    <message>
        <source>Caja hundido</source>
        <translation>Sunken box</translation>
    </message>
    <message>
        <source>Caja elevado</source>
        <translation>Raised box</translation>
    </message>
    <message>
        <source>Panel a nivel</source>
        <translation>Plain panel</translation>
    </message>
    <message>
        <source>Panel hundido</source>
        <translation>Sunken panel</translation>
    </message>
    <message>
        <source>Panel elevado</source>
        <translation>Raised panel</translation>
    </message>
    <message>
        <source>Con estilo a nivel</source>
        <translation>Styled, plain</translation>
    </message>
    <message>
        <source>Con estilo hundido</source>
        <translation>Styled, sunken</translation>
    </message>
    <message>
        <source>Con estilo elevado</source>
        <translation>Styled, raised</translation>
    </message>
</context>
<context>
    <name>MapControlComandos</name>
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
        <source>Alta de maestro</source>
        <translation>New master</translation>
    </message>
    <message>
        <source>Edición de maestro</source>
        <translation>Edit master</translation>
    </message>
    <message>
        <source>Localizar maestro</source>
        <translation>Find master</translation>
    </message>
    <message>
        <source>Acción</source>
        <translation>Action</translation>
    </message>
    <message>
        <source>Menú</source>
        <translation>Menu</translation>
    </message>
    <message>
        <source>Ejecutar proceso</source>
        <translation>Run process</translation>
    </message>
    <message>
        <source>Ejecutar manejador de evento</source>
        <translation>Run event handler</translation>
    </message>
    <message>
        <source>Moverse a hermano</source>
        <translation>Move to sibling</translation>
    </message>
    <message>
        <source>Mostrar subformulario modal</source>
        <translation>Show modal subform</translation>
    </message>
    <message>
        <source>Mostrar subformulario popup</source>
        <translation>Show pop-up subform</translation>
    </message>
    <message>
        <source>Aceptar controlado</source>
        <translation>Controlled accept</translation>
    </message>
    <message>
        <source>Cancelar controlado</source>
        <translation>Controlled cancel</translation>
    </message>
    <message>
        <source>Eliminar controlado</source>
        <translation>Controlled delete</translation>
    </message>
    <message>
        <source>Deshacer</source>
        <translation>Undo</translation>
    </message>
    <message>
        <source>Deshacer controlado</source>
        <translation>Controlled undo</translation>
    </message>
    <message>
        <source>Mover foco al control siguiente</source>
        <translation>Move focus to the next control</translation>
    </message>
    <message>
        <source>Mover foco al control anterior</source>
        <translation>Move focus to the previous control</translation>
    </message>
    <message>
        <source>Aceptar sin cerrar</source>
        <translation>Accept without closing</translation>
    </message>
    <message>
        <source>Alta de ficha en tabla de extensión</source>
        <translation>New record in an extension table</translation>
    </message>
    <message>
        <source>Alta controlada de ficha en tabla de extensión</source>
        <translation>Controlled new record in an extension table</translation>
    </message>
</context>
<context>
    <name>MapControlInformeTipos</name>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Texto enriquecido</source>
        <translation>Rich text</translation>
    </message>
    <message>
        <source>Dibujo estático</source>
        <translation>Static picture</translation>
    </message>
    <message>
        <source>Campo objeto dibujo</source>
        <translation>Picture object field</translation>
    </message>
    <message>
        <source>Figura</source>
        <translation>Figure</translation>
    </message>
    <message>
        <source>SubInforme</source>
        <translation>Subreport</translation>
    </message>
    <message>
        <source>Código de barras</source>
        <translation>Bar code</translation>
    </message>
    <message>
        <source>Secuencia de escape</source>
        <translation>Escape sequence</translation>
    </message>
</context>
<context>
    <name>MapControlInformeTiposBarCode</name>
    <message>
        <source>Ean13</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ean8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UPC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Code39</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Code39ext</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Interleaved25</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Codabar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Code128</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Code11</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapControlInformeTiposDeFigura</name>
    <message>
        <source>Línea horizontal</source>
        <translation>Horizontal line</translation>
    </message>
    <message>
        <source>Línea vertical</source>
        <translation>Vertical line</translation>
    </message>
    <message>
        <source>Rectángulo</source>
        <translation>Rectangle</translation>
    </message>
    <message>
        <source>Rectángulo redondeado</source>
        <translation>Rounded rectangle</translation>
    </message>
    <message>
        <source>Elipse</source>
        <translation>Ellipse</translation>
    </message>
</context>
<context>
    <name>MapControlIniciosSemana</name>
    <message>
        <source>Inicio semana Lunes</source>
        <translation>Week begins on Monday</translation>
    </message>
    <message>
        <source>Inicio semana Domingo</source>
        <translation>Week begins on Sunday</translation>
    </message>
</context>
<context>
    <name>MapControlOpcionesEditFecha</name>
    <message>
        <source>Sin calendario</source>
        <translation>Without calendar</translation>
    </message>
    <message>
        <source>Con calendario</source>
        <translation>With calendar</translation>
    </message>
</context>
<context>
    <name>MapControlOpcionesSplitter</name>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
</context>
<context>
    <name>MapControlOpcionesVisorHtml</name>
    <message>
        <source>Contenido=Url</source>
        <translation>Contents=Url</translation>
    </message>
    <message>
        <source>Contenido=Texto Html</source>
        <translation>Contents=Html text</translation>
    </message>
</context>
<context>
    <name>MapControlPosicionesTabs</name>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
</context>
<context>
    <name>MapControlTipos</name>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Caja de grupo</source>
        <translation>Group box</translation>
    </message>
    <message>
        <source>Texto estático</source>
        <translation>Static text</translation>
    </message>
    <message>
        <source>Nombre de campo</source>
        <translation>Field name</translation>
    </message>
    <message>
        <source>Edición alfabética</source>
        <translation>Alphabetic editor</translation>
    </message>
    <message>
        <source>Botón</source>
        <translation>Button</translation>
    </message>
    <message>
        <source>Botón de radio</source>
        <translation>Radio button</translation>
    </message>
    <message>
        <source>Botón de check</source>
        <translation>Check box</translation>
    </message>
    <message>
        <source>Edición numérica</source>
        <translation>Numeric editor</translation>
    </message>
    <message>
        <source>Calendario</source>
        <translation>Calendar</translation>
    </message>
    <message>
        <source>Barra de progreso</source>
        <translation>Progress bar</translation>
    </message>
    <message>
        <source>Deslizador</source>
        <translation>Slider</translation>
    </message>
    <message>
        <source>Dial</source>
        <translation>Dial</translation>
    </message>
    <message>
        <source>Separador de formularios</source>
        <translation>Form tabs</translation>
    </message>
    <message>
        <source>ComboBox</source>
        <translation>ComboBox</translation>
    </message>
    <message>
        <source>ListBox</source>
        <translation>ListBox</translation>
    </message>
    <message>
        <source>Vista de datos</source>
        <translation>Data view</translation>
    </message>
    <message>
        <source>Caja de formularios</source>
        <translation>Form tool box</translation>
    </message>
    <message>
        <source>Caja de texto</source>
        <translation>Text box</translation>
    </message>
    <message>
        <source>Pelicula</source>
        <translation>Film</translation>
    </message>
    <message>
        <source>Visor HTML</source>
        <translation>HTML viewer</translation>
    </message>
    <message>
        <source>Objeto dibujo</source>
        <translation>Picture object</translation>
    </message>
    <message>
        <source>Layout</source>
        <translation>Layout</translation>
    </message>
    <message>
        <source>Espaciador</source>
        <translation>Spacer</translation>
    </message>
    <message>
        <source>Edición Fecha/Hora</source>
        <translation>Date/Time editor</translation>
    </message>
    <message>
        <source>Edición Fecha</source>
        <translation>Date editor</translation>
    </message>
    <message>
        <source>Edición Hora</source>
        <translation>Time editor</translation>
    </message>
    <message>
        <source>Caja de texto enriquecido</source>
        <translation>Rich text box</translation>
    </message>
    <message>
        <source>Pila de formularios</source>
        <translation>Form stack</translation>
    </message>
    <message>
        <source>Reloj</source>
        <translation>Clock</translation>
    </message>
    <message>
        <source>Manómetro</source>
        <translation>Pressure gauge</translation>
    </message>
    <message>
        <source>Termómetro</source>
        <translation>Thermometer</translation>
    </message>
    <message>
        <source>Rueda</source>
        <translation>Wheel</translation>
    </message>
    <message>
        <source>Imagen Svg</source>
        <translation>Svg image</translation>
    </message>
    <message>
        <source>Botón Svg</source>
        <translation>Svg button</translation>
    </message>
    <message>
        <source>Interruptor Svg</source>
        <translation>Svg toggle</translation>
    </message>
    <message>
        <source>Switch Svg</source>
        <translation>Svg switch</translation>
    </message>
    <message>
        <source>Reloj indicador Svg</source>
        <translation>Svg dial gauge</translation>
    </message>
    <message>
        <source>Menú arbolado</source>
        <translation>Tree menu</translation>
    </message>
    <message>
        <source>Edición fórmula</source>
        <translation>Formula editor</translation>
    </message>
    <message>
        <source>Edición senda de fichero</source>
        <translation>File path editor</translation>
    </message>
    <message>
        <source>Edición senda de directorio</source>
        <translation>Directory path editor</translation>
    </message>
    <message>
        <source>Splitter</source>
        <translation>Splitter</translation>
    </message>
    <message>
        <source>Data Catcher Edit</source>
        <translation>Data Catcher Edit</translation>
    </message>
    <message>
        <source>Tree Widget</source>
        <translation>Tree Widget</translation>
    </message>
</context>
<context>
    <name>MapControlTiposEspaciador</name>
    <message>
        <source>Espaciador fijo</source>
        <translation>Fixed spacer</translation>
    </message>
    <message>
        <source>Espaciador expandible</source>
        <translation>Expanding spacer</translation>
    </message>
</context>
<context>
    <name>MapControlTiposMenuBoton</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Botón izquierda</source>
        <translation>Button on the left</translation>
    </message>
    <message>
        <source>Botón derecha</source>
        <translation>Button on the right</translation>
    </message>
    <message>
        <source>Botón oculto</source>
        <translation>Hidden button</translation>
    </message>
</context>
<context>
    <name>MapControlTiposRedimensionEnLayout</name>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
    <message>
        <source>Fijo</source>
        <translation>Fixed</translation>
    </message>
    <message>
        <source>Proporcional</source>
        <translation>Proportional</translation>
    </message>
</context>
<context>
    <name>MapCoverFlowModos</name>
    <message>
        <source>Campo objeto dibujo</source>
        <translation>Picture object field</translation>
    </message>
    <message>
        <source>Formulario</source>
        <translation>Form</translation>
    </message>
</context>
<context>
    <name>MapDllConvenciones</name>
    <message>
        <source>C_DEFAULT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_CDECL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_WIN32_STD</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_WIN32_FAST_MS</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_WIN32_FAST_GNU</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_WIN32_THIS_MS</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X86_WIN32_THIS_GNU</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X64_WIN64</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_X64_SYSV</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_PPC32_DARWIN</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_ARM_ARM</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_ARM_THUMB</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_MIPS32_EABI</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C_MIPS32_PSPSDK</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapDllFuncionTiposDato</name>
    <message>
        <source>void</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>char</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>unsigned char</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>short</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>unsigned short</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>int</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>unsigned int</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>long</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>unsigned long</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>long long</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>unsigned long long</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>bool</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>float</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>double</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const void*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const char*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const unsigned char*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const short*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const unsigned short*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const int*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const unsigned int*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const long*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const unsigned long*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const long long*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const unsigned long long*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const bool*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const float*</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>const double*</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapDockModosAparcamiento</name>
    <message>
        <source>Incluir</source>
        <translation>Include</translation>
    </message>
    <message>
        <source>Añadir</source>
        <translation>Add</translation>
    </message>
</context>
<context>
    <name>MapDockPosiciones</name>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
</context>
<context>
    <name>MapDockTiposWidget</name>
    <message>
        <source>Dock</source>
        <translation>Dock</translation>
    </message>
    <message>
        <source>Toolbar</source>
        <translation>Toolbar</translation>
    </message>
</context>
<context>
    <name>MapEsquemaItemTipos</name>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Tabla</source>
        <translation>Table</translation>
    </message>
    <message>
        <source>Proceso</source>
        <translation>Process</translation>
    </message>
    <message>
        <source>Imagen Svg</source>
        <translation>Svg image</translation>
    </message>
</context>
<context>
    <name>MapEventoConnectSignal</name>
    <message>
        <source>Gana foco</source>
        <translation>Gets focus</translation>
    </message>
    <message>
        <source>Pierde foco</source>
        <translation>Loses focus</translation>
    </message>
    <message>
        <source>Tecla pulsada</source>
        <translation>Key pressed</translation>
    </message>
    <message>
        <source>Tecla soltada</source>
        <translation>Key released</translation>
    </message>
    <message>
        <source>Ratón: botón doble-click</source>
        <translation>Mouse: button double-clicked</translation>
    </message>
    <message>
        <source>Ratón: botón pulsado</source>
        <translation>Mouse: button pressed</translation>
    </message>
    <message>
        <source>Ratón: botón soltado</source>
        <translation>Mouse: button released</translation>
    </message>
    <message>
        <source>Ratón: movimiento</source>
        <translation>Mouse: movement</translation>
    </message>
    <message>
        <source>Ventana movida</source>
        <translation>Window moved</translation>
    </message>
    <message>
        <source>Ventana redimensionada</source>
        <translation>Window resized</translation>
    </message>
    <message>
        <source>Ítem: cambio de seleccionado</source>
        <translation>Item: selection changed</translation>
    </message>
    <message>
        <source>Post-Inicializado</source>
        <translation>After initialisation</translation>
    </message>
    <message>
        <source>Timer</source>
        <translation>Timer</translation>
    </message>
    <message>
        <source>Botón pulsado</source>
        <translation>Button pressed</translation>
    </message>
    <message>
        <source>Acción disparada</source>
        <translation>Action triggered</translation>
    </message>
    <message>
        <source>Ítem: activado</source>
        <translation>Item: activated</translation>
    </message>
    <message>
        <source>Ítem: simple-click</source>
        <translation>Item: single click</translation>
    </message>
    <message>
        <source>Ítem: doble-click</source>
        <translation>Item: double click</translation>
    </message>
    <message>
        <source>Drop finalizado</source>
        <translation>Drop finished</translation>
    </message>
    <message>
        <source>Edición iniciada</source>
        <translation>Editing started</translation>
    </message>
    <message>
        <source>Edición aceptada</source>
        <translation>Editing accepted</translation>
    </message>
    <message>
        <source>Edición cancelada</source>
        <translation>Editing cancelled</translation>
    </message>
    <message>
        <source>Value changed</source>
        <translation>Value changed</translation>
    </message>
    <message>
        <source>Pre-Inicialización</source>
        <translation>Before initialisation</translation>
    </message>
    <message>
        <source>Link clicked</source>
        <translation>Link clicked</translation>
    </message>
    <message>
        <source>Load started</source>
        <translation>Load started</translation>
    </message>
    <message>
        <source>Load progress</source>
        <translation>Load progress</translation>
    </message>
    <message>
        <source>Load finished</source>
        <translation>Load finished</translation>
    </message>
    <message>
        <source>Url changed</source>
        <translation>Url changed</translation>
    </message>
    <message>
        <source>Ítem: pre cambio de seleccionado</source>
        <translation>Item: before the selection changes</translation>
    </message>
    <message>
        <source>Contents changed</source>
        <translation>Contents changed</translation>
    </message>
    <message>
        <source>On close</source>
        <translation>On close</translation>
    </message>
    <message>
        <source>On show</source>
        <translation>On show</translation>
    </message>
    <message>
        <source>On hide</source>
        <translation>On hide</translation>
    </message>
    <message>
        <source>Pre-Edición aceptada</source>
        <translation>Before editing is accepted</translation>
    </message>
    <message>
        <source>Pre-Edición cancelada</source>
        <translation>Before editing is cancelled</translation>
    </message>
    <message>
        <source>Vista activada</source>
        <translation>View activated</translation>
    </message>
    <message>
        <source>Vista añadida</source>
        <translation>View added</translation>
    </message>
    <message>
        <source>Pre-Vista cerrada</source>
        <translation>Before a view is closed</translation>
    </message>
    <message>
        <source>Vista cerrada</source>
        <translation>View closed</translation>
    </message>
    <message>
        <source>Nº tecla</source>
        <translation>Key no.</translation>
    </message>
    <message>
        <source>Shift pulsado</source>
        <translation>Shift pressed</translation>
    </message>
    <message>
        <source>Control pulsado</source>
        <translation>Control pressed</translation>
    </message>
    <message>
        <source>Alt pulsado</source>
        <translation>Alt pressed</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Nº botón</source>
        <translation>Button no.</translation>
    </message>
    <message>
        <source>Posición x</source>
        <translation>Position x</translation>
    </message>
    <message>
        <source>Posición y</source>
        <translation>Position y</translation>
    </message>
    <message>
        <source>Posición x global</source>
        <translation>Global position x</translation>
    </message>
    <message>
        <source>Posición y global</source>
        <translation>Global position y</translation>
    </message>
    <message>
        <source>Posición x antigua</source>
        <translation>Old position x</translation>
    </message>
    <message>
        <source>Posición y antigua</source>
        <translation>Old position y</translation>
    </message>
    <message>
        <source>Posición x nueva</source>
        <translation>New position x</translation>
    </message>
    <message>
        <source>Posición y nueva</source>
        <translation>New position y</translation>
    </message>
    <message>
        <source>Anchura antigua</source>
        <translation>Old width</translation>
    </message>
    <message>
        <source>Altura antigua</source>
        <translation>Old height</translation>
    </message>
    <message>
        <source>Anchura nueva</source>
        <translation>New width</translation>
    </message>
    <message>
        <source>Altura nueva</source>
        <translation>New height</translation>
    </message>
    <message>
        <source>Antiguo nº ítem de la lista</source>
        <translation>Old item no. of the list</translation>
    </message>
    <message>
        <source>Celdilla x antigua</source>
        <translation>Old cell x</translation>
    </message>
    <message>
        <source>Celdilla y antigua</source>
        <translation>Old cell y</translation>
    </message>
    <message>
        <source>Nuevo nº ítem de la lista</source>
        <translation>New item no. of the list</translation>
    </message>
    <message>
        <source>Celdilla x nueva</source>
        <translation>New cell x</translation>
    </message>
    <message>
        <source>Celdilla y nueva</source>
        <translation>New cell y</translation>
    </message>
    <message>
        <source>Url</source>
        <translation>Url</translation>
    </message>
    <message>
        <source>Porcentaje progreso</source>
        <translation>Progress percentage</translation>
    </message>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
</context>
<context>
    <name>MapFichaExtensionModes</name>
    <message>
        <source>Campo puntero</source>
        <translation>Pointer field</translation>
    </message>
    <message>
        <source>Proceso</source>
        <translation>Process</translation>
    </message>
</context>
<context>
    <name>MapFichaExtensionOpFlags</name>
    <message>
        <source>Previo a la operación principal</source>
        <translation>Before the main operation</translation>
    </message>
    <message>
        <source>Alta ficha extensión permitida</source>
        <translation>New extension record allowed</translation>
    </message>
    <message>
        <source>Baja ficha extensión permitida</source>
        <translation>Deleting the extension record allowed</translation>
    </message>
    <message>
        <source>Modificación ficha extensión permitida</source>
        <translation>Modifying the extension record allowed</translation>
    </message>
    <message>
        <source>Botón alta tabla extensión</source>
        <translation>Button for a new extension record</translation>
    </message>
    <message>
        <source>Botón baja tabla extensión</source>
        <translation>Button to delete the extension record</translation>
    </message>
</context>
<context>
    <name>MapGenericAlineaciones</name>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Centrado</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Justificado</source>
        <translation>Justified</translation>
    </message>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
</context>
<context>
    <name>MapGenericAspectosDibujo</name>
    <message>
        <source>Original centrado</source>
        <translation>Original, centred</translation>
    </message>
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
        <source>Original</source>
        <translation>Original</translation>
    </message>
</context>
<context>
    <name>MapGenericCombinacionesTeclasAceleradoras</name>
    <message>
        <source>Tecla</source>
        <translation>Key</translation>
    </message>
    <message>
        <source>Shift + Tecla</source>
        <translation>Shift + Key</translation>
    </message>
    <message>
        <source>Control + Tecla</source>
        <translation>Control + Key</translation>
    </message>
    <message>
        <source>Control + Shift + Tecla</source>
        <translation>Control + Shift + Key</translation>
    </message>
</context>
<context>
    <name>MapGenericOrientaciones</name>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
</context>
<context>
    <name>MapGenericOrigenDeDatos</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Ficha</source>
        <translation>Record</translation>
    </message>
    <message>
        <source>Lista</source>
        <translation>List</translation>
    </message>
</context>
<context>
    <name>MapGenericPosiciones</name>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
</context>
<context>
    <name>MapGenericSizeIcono</name>
    <message>
        <source>Pequeño</source>
        <translation>Small</translation>
    </message>
    <message>
        <source>Grande</source>
        <translation>Large</translation>
    </message>
    <message>
        <source>Original</source>
        <translation>Original</translation>
    </message>
</context>
<context>
    <name>MapGenericTeclasAceleradoras</name>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Retroceso</source>
        <translation>Backspace</translation>
    </message>
    <message>
        <source>Tabulador</source>
        <translation>Tab</translation>
    </message>
    <message>
        <source>Return</source>
        <translation>Return</translation>
    </message>
    <message>
        <source>Escape</source>
        <translation>Escape</translation>
    </message>
    <message>
        <source>Espacio</source>
        <translation>Space</translation>
    </message>
    <message>
        <source>F1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F6</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F9</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F10</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F11</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F12</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>6</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>9</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>D</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>E</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>F</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>G</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>H</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>I</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>J</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>K</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>L</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>M</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>N</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>O</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>P</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Q</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>R</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>S</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>T</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>U</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>V</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>W</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>X</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Y</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Z</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Enter</source>
        <translation>Enter</translation>
    </message>
    <message>
        <source>Insertar</source>
        <translation>Insert</translation>
    </message>
    <message>
        <source>Suprimir</source>
        <translation>Delete</translation>
    </message>
</context>
<context>
    <name>MapGenericTiposDeMenupopup</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
    <message>
        <source>Personalizado</source>
        <translation>Custom</translation>
    </message>
    <message>
        <source>Por defecto extendido</source>
        <translation>Extended default</translation>
    </message>
</context>
<context>
    <name>MapGrupoIndice</name>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Complejo</source>
        <translation>Complex</translation>
    </message>
</context>
<context>
    <name>MapGruposInstrucciones</name>
    <message>
        <source>Base de datos</source>
        <translation>Database</translation>
    </message>
    <message>
        <source>API</source>
        <translation>API</translation>
    </message>
    <message>
        <source>Bases de datos externas</source>
        <translation>External databases</translation>
    </message>
    <message>
        <source>Búsquedas</source>
        <translation>Searches</translation>
    </message>
    <message>
        <source>Cestas</source>
        <translation>Baskets</translation>
    </message>
    <message>
        <source>Fichas</source>
        <translation>Records</translation>
    </message>
    <message>
        <source>Campos</source>
        <translation>Fields</translation>
    </message>
    <message>
        <source>Listas</source>
        <translation>Lists</translation>
    </message>
    <message>
        <source>Fichas seleccionadas</source>
        <translation>Selected records</translation>
    </message>
    <message>
        <source>Tablas</source>
        <translation>Tables</translation>
    </message>
    <message>
        <source>Tubos</source>
        <translation>Pipes</translation>
    </message>
    <message>
        <source>Comunicación</source>
        <translation>Communication</translation>
    </message>
    <message>
        <source>Internet</source>
        <translation>Internet</translation>
    </message>
    <message>
        <source>Protocolo TCP</source>
        <translation>TCP protocol</translation>
    </message>
    <message>
        <source>Puerto serie</source>
        <translation>Serial port</translation>
    </message>
    <message>
        <source>SDZ</source>
        <translation>SDZ</translation>
    </message>
    <message>
        <source>Interfaz</source>
        <translation>Interface</translation>
    </message>
    <message>
        <source>Acciones</source>
        <translation>Actions</translation>
    </message>
    <message>
        <source>Formularios</source>
        <translation>Forms</translation>
    </message>
    <message>
        <source>Objeto</source>
        <translation>Object</translation>
    </message>
    <message>
        <source>Vistas de datos</source>
        <translation>Data views</translation>
    </message>
    <message>
        <source>Controles</source>
        <translation>Controls</translation>
    </message>
    <message>
        <source>Procesos</source>
        <translation>Processes</translation>
    </message>
    <message>
        <source>Diálogos</source>
        <translation>Dialogs</translation>
    </message>
    <message>
        <source>Localizadores</source>
        <translation>Locators</translation>
    </message>
    <message>
        <source>Básicos</source>
        <translation>Basic</translation>
    </message>
    <message>
        <source>Controles de flujo</source>
        <translation>Flow control</translation>
    </message>
    <message>
        <source>Salida/Retornos</source>
        <translation>Output/Returns</translation>
    </message>
    <message>
        <source>Scripts</source>
        <translation>Scripts</translation>
    </message>
    <message>
        <source>Transacciones</source>
        <translation>Transactions</translation>
    </message>
    <message>
        <source>Variables</source>
        <translation>Variables</translation>
    </message>
    <message>
        <source>Ejecución</source>
        <translation>Execution</translation>
    </message>
    <message>
        <source>Sistema</source>
        <translation>System</translation>
    </message>
    <message>
        <source>Configuración</source>
        <translation>Settings</translation>
    </message>
    <message>
        <source>Ficheros</source>
        <translation>Files</translation>
    </message>
    <message>
        <source>Directorios</source>
        <translation>Directories</translation>
    </message>
    <message>
        <source>Comandos</source>
        <translation>Commands</translation>
    </message>
    <message>
        <source>Pendientes</source>
        <translation>Pending</translation>
    </message>
    <message>
        <source>Ventana principal</source>
        <translation>Main window</translation>
    </message>
    <message>
        <source>Debug</source>
        <translation>Debug</translation>
    </message>
</context>
<context>
    <name>MapIndiceTipos</name>
    <message>
        <source>Clave única</source>
        <translation>Unique key</translation>
    </message>
    <message>
        <source>Palabras</source>
        <translation>Words</translation>
    </message>
    <message>
        <source>Múltiples claves</source>
        <translation>Several keys</translation>
    </message>
    <message>
        <source>Acepta repetidas</source>
        <translation>Accepts repeated ones</translation>
    </message>
    <message>
        <source>Trozos de palabras</source>
        <translation>Parts of words</translation>
    </message>
</context>
<context>
    <name>MapInfoInforme</name>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
</context>
<context>
    <name>MapInformeMargenes</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
    <message>
        <source>Fijo</source>
        <translation>Fixed</translation>
    </message>
</context>
<context>
    <name>MapInformeModosPrintPreview</name>
    <message>
        <source>Una página</source>
        <translation>One page</translation>
    </message>
    <message>
        <source>Dos páginas</source>
        <translation>Two pages</translation>
    </message>
    <message>
        <source>Todas las páginas</source>
        <translation>All pages</translation>
    </message>
</context>
<context>
    <name>MapInformeOrientaciones</name>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
</context>
<context>
    <name>MapInformePaperSizes</name>
    <message>
        <source>A0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A6</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>A9</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B10</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B6</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>B9</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>C5E</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Comm10E</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DLE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Executive</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Folio</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ledger</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Legal</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Letter</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tabloid</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapInformeResoluciones</name>
    <message>
        <source>Alta</source>
        <translation>High</translation>
    </message>
    <message>
        <source>Pantalla</source>
        <translation>Screen</translation>
    </message>
</context>
<context>
    <name>MapInformeSalidas</name>
    <message>
        <source>Cuadro de selección de impresora</source>
        <translation>Printer selection dialog</translation>
    </message>
    <message>
        <source>Impresora por defecto</source>
        <translation>Default printer</translation>
    </message>
    <message>
        <source>Impresora lógica</source>
        <translation>Logical printer</translation>
    </message>
    <message>
        <source>Presentación preliminar</source>
        <translation>Print preview</translation>
    </message>
    <message>
        <source>Fichero</source>
        <translation>File</translation>
    </message>
</context>
<context>
    <name>MapInformeZoomsPrintPreview</name>
    <message>
        <source>Página completa</source>
        <translation>Whole page</translation>
    </message>
    <message>
        <source>Ancho de página</source>
        <translation>Page width</translation>
    </message>
</context>
<context>
    <name>MapInsertarEn</name>
    <message>
        <source>.Por defecto</source>
        <translation>.Default</translation>
    </message>
</context>
<context>
    <name>MapInstruccionDockFeatures</name>
    <message>
        <source>Cerrable</source>
        <translation>Closable</translation>
    </message>
    <message>
        <source>Movible</source>
        <translation>Movable</translation>
    </message>
    <message>
        <source>Flotable</source>
        <translation>Floatable</translation>
    </message>
    <message>
        <source>Barra de título vertical</source>
        <translation>Vertical title bar</translation>
    </message>
</context>
<context>
    <name>MapInstruccionEsperarRespuesta</name>
    <message>
        <source>Sí</source>
        <translation>Yes</translation>
    </message>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
</context>
<context>
    <name>MapInstruccionFichasProcesar</name>
    <message>
        <source>Todas</source>
        <translation>All</translation>
    </message>
    <message>
        <source>Seleccionadas</source>
        <translation>Selected</translation>
    </message>
</context>
<context>
    <name>MapInstruccionModosAperturaFichero</name>
    <message>
        <source>Sólo lectura</source>
        <translation>Read only</translation>
    </message>
    <message>
        <source>Lectura/escritura</source>
        <translation>Read/write</translation>
    </message>
    <message>
        <source>Lectura/escritura (Crea o limpia)</source>
        <translation>Read/write (create or clear)</translation>
    </message>
    <message>
        <source>Lectura/escritura (Crea o agrega)</source>
        <translation>Read/write (create or append)</translation>
    </message>
</context>
<context>
    <name>MapInstruccionModosEjecucion</name>
    <message>
        <source>1º plano: Local (síncrono)</source>
        <translation>1st level: Local (synchronous)</translation>
    </message>
    <message>
        <source>2º plano: Local multitarea (asíncrono)</source>
        <translation>2nd level: Local multitasking (asynchronous)</translation>
    </message>
    <message>
        <source>3º plano: Servidor (síncrono)</source>
        <translation>3rd level: Server (synchronous)</translation>
    </message>
    <message>
        <source>4º plano: Servidor (asíncrono)</source>
        <translation>4th level: Server (asynchronous)</translation>
    </message>
    <message>
        <source>No aplicable</source>
        <translation>Not applicable</translation>
    </message>
</context>
<context>
    <name>MapInstruccionModosLanzarAplicacion</name>
    <message>
        <source>Esperar</source>
        <translation>Wait</translation>
    </message>
    <message>
        <source>No esperar</source>
        <translation>Do not wait</translation>
    </message>
</context>
<context>
    <name>MapInstruccionOrdenBytes</name>
    <message>
        <source>BigEndian</source>
        <translation>BigEndian</translation>
    </message>
    <message>
        <source>LittleEndian</source>
        <translation>LittleEndian</translation>
    </message>
</context>
<context>
    <name>MapInstruccionOrdenes</name>
    <message>
        <source>Ascendente</source>
        <translation>Ascending</translation>
    </message>
    <message>
        <source>Descendente</source>
        <translation>Descending</translation>
    </message>
</context>
<context>
    <name>MapInstruccionRecursivo</name>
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
    <name>MapInstruccionSendaCompleta</name>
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
    <name>MapInstruccionTipoFicheroExportarInfExt</name>
    <message>
        <source>PDF</source>
        <translation>PDF</translation>
    </message>
    <message>
        <source>SVG</source>
        <translation>SVG</translation>
    </message>
    <message>
        <source>Imagen</source>
        <translation>Image</translation>
    </message>
    <message>
        <source>HTML</source>
        <translation>HTML</translation>
    </message>
</context>
<context>
    <name>MapInstruccionTipoOrigenDefinicionInfExt</name>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Fichero</source>
        <translation>File</translation>
    </message>
</context>
<context>
    <name>MapInstruccionTiposCarpetasSDZ</name>
    <message>
        <source>Normales</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Datos Instancias</source>
        <translation>Instance data</translation>
    </message>
    <message>
        <source>Todas</source>
        <translation>All</translation>
    </message>
</context>
<context>
    <name>MapInstruccionTiposDato</name>
    <message>
        <source>Información</source>
        <translation>Information</translation>
    </message>
    <message>
        <source>Exclamación</source>
        <translation>Exclamation</translation>
    </message>
    <message>
        <source>Stop</source>
        <translation>Stop</translation>
    </message>
    <message>
        <source>Número</source>
        <translation>Number</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Hora</source>
        <translation>Time of day</translation>
    </message>
</context>
<context>
    <name>MapIntercomunicadorTipos</name>
    <message>
        <source>Servidor</source>
        <translation>Server</translation>
    </message>
    <message>
        <source>Cliente</source>
        <translation>Client</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>MapLanzadorActionEstilos</name>
    <message>
        <source>Acción</source>
        <translation>Action</translation>
    </message>
    <message>
        <source>Menú</source>
        <translation>Menu</translation>
    </message>
    <message>
        <source>Menú en stock</source>
        <translation>Stock menu</translation>
    </message>
    <message>
        <source>Separador</source>
        <translation>Separator</translation>
    </message>
</context>
<context>
    <name>MapLanzadorActionMenusStock</name>
    <message>
        <source>Ficha</source>
        <translation>Record</translation>
    </message>
    <message>
        <source>Lista</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Navegante</source>
        <translation>Navigator</translation>
    </message>
    <message>
        <source>Ventana</source>
        <translation>Window</translation>
    </message>
    <message>
        <source>Ver</source>
        <translation>View</translation>
    </message>
    <message>
        <source>Personalizar</source>
        <translation>Customise</translation>
    </message>
    <message>
        <source>Estilo</source>
        <translation>Style</translation>
    </message>
    <message>
        <source>Idioma</source>
        <translation>Language</translation>
    </message>
    <message>
        <source>Barra de herramientas</source>
        <translation>Toolbar</translation>
    </message>
    <message>
        <source>Vistas alternativas</source>
        <translation>Alternative views</translation>
    </message>
    <message>
        <source>Cestas</source>
        <translation>Baskets</translation>
    </message>
    <message>
        <source>Lista extendida</source>
        <translation>Extended list</translation>
    </message>
</context>
<context>
    <name>MapListViewModes</name>
    <message>
        <source>Lista</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Iconos</source>
        <translation>Icons</translation>
    </message>
</context>
<context>
    <name>MapMarcoModosArranque</name>
    <message>
        <source>Tab</source>
        <translation>Tab</translation>
    </message>
    <message>
        <source>MDI</source>
        <translation>MDI</translation>
    </message>
    <message>
        <source>SDI</source>
        <translation>SDI</translation>
    </message>
</context>
<context>
    <name>MapMenuEstilos</name>
    <message>
        <source>Icono y texto</source>
        <translation>Icon and text</translation>
    </message>
    <message>
        <source>Icono</source>
        <translation>Icon</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
</context>
<context>
    <name>MapModoValidarEnlazado</name>
    <message>
        <source>No validar</source>
        <translation>Do not validate</translation>
    </message>
    <message>
        <source>Validar permitiendo vacío</source>
        <translation>Validate, allowing empty</translation>
    </message>
    <message>
        <source>Validar no permitiendo vacío</source>
        <translation>Validate, not allowing empty</translation>
    </message>
</context>
<context>
    <name>MapMultiVistaModos</name>
    <message>
        <source>MultiObjeto</source>
        <translation>MultiObject</translation>
    </message>
    <message>
        <source>Arbol</source>
        <translation>Tree</translation>
    </message>
    <message>
        <source>Wizard</source>
        <translation>Wizard</translation>
    </message>
</context>
<context>
    <name>MapMultipanelModos</name>
    <message>
        <source>Normal</source>
        <translation>Normal</translation>
    </message>
    <message>
        <source>Multipartir</source>
        <translation>Split into many</translation>
    </message>
</context>
<context>
    <name>MapParteConversiones</name>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Número</source>
        <translation>Number</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Hora</source>
        <translation>Time of day</translation>
    </message>
    <message>
        <source>Tiempo</source>
        <translation>Time</translation>
    </message>
    <message>
        <source>Alfa 256</source>
        <translation>Alpha 256</translation>
    </message>
    <message>
        <source>Alfa 128</source>
        <translation>Alpha 128</translation>
    </message>
    <message>
        <source>Alfa 64</source>
        <translation>Alpha 64</translation>
    </message>
    <message>
        <source>Alfa 40</source>
        <translation>Alpha 40</translation>
    </message>
</context>
<context>
    <name>MapParteModos</name>
    <message>
        <source>Campo completo</source>
        <translation>Whole field</translation>
    </message>
    <message>
        <source>Campo porción</source>
        <translation>Part of the field</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
</context>
<context>
    <name>MapQMLResizeModes</name>
    <message>
        <source>Original QML</source>
        <translation>Original QML</translation>
    </message>
    <message>
        <source>Expandir/Contraer</source>
        <translation>Expand/Shrink</translation>
    </message>
</context>
<context>
    <name>MapRejillaModosVerCabeceras</name>
    <message>
        <source>Horizontal y vertical</source>
        <translation>Horizontal and vertical</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>MapSeccionInforme</name>
    <message>
        <source>%1 (%2)</source>
        <translation>%1 (%2)</translation>
    </message>
</context>
<context>
    <name>MapSeccionInformeTipos</name>
    <message>
        <source>Cabecera de informe</source>
        <translation>Report header</translation>
    </message>
    <message>
        <source>Cabecera de página</source>
        <translation>Page header</translation>
    </message>
    <message>
        <source>Cabecera de agrupamiento</source>
        <translation>Group header</translation>
    </message>
    <message>
        <source>Detalle</source>
        <translation>Detail</translation>
    </message>
    <message>
        <source>Pie de agrupamiento</source>
        <translation>Group footer</translation>
    </message>
    <message>
        <source>Pie de página</source>
        <translation>Page footer</translation>
    </message>
    <message>
        <source>Pie de informe</source>
        <translation>Report footer</translation>
    </message>
</context>
<context>
    <name>MapTablaResidencias</name>
    <message>
        <source>Disco</source>
        <translation>Disk</translation>
    </message>
    <message>
        <source>Memoria</source>
        <translation>Memory</translation>
    </message>
</context>
<context>
    <name>MapTablaTipos</name>
    <message>
        <source>Maestro</source>
        <translation>Master</translation>
    </message>
    <message>
        <source>Histórico</source>
        <translation>Plural</translation>
    </message>
    <message>
        <source>Sub-Maestro</source>
        <translation>Submaster</translation>
    </message>
    <message>
        <source>Maestro con clave arbolada</source>
        <translation>Master with tree-shaped key</translation>
    </message>
    <message>
        <source>Maestro de extensión</source>
        <translation>Extension master</translation>
    </message>
</context>
<context>
    <name>MapTipoBotonesSpinBox</name>
    <message>
        <source>Arriba/abajo</source>
        <translation>Up/down</translation>
    </message>
    <message>
        <source>Según estilo</source>
        <translation>As the style says</translation>
    </message>
    <message>
        <source>Ocultos</source>
        <translation>Hidden</translation>
    </message>
</context>
<context>
    <name>MapTiposFormatoNumerico</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Local</source>
        <translation>Local</translation>
    </message>
    <message>
        <source>Moneda</source>
        <translation>Currency</translation>
    </message>
</context>
<context>
    <name>MapTiposLayout</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Grid</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapTiposMenuContexto</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
    <message>
        <source>Personalizado</source>
        <translation>Custom</translation>
    </message>
</context>
<context>
    <name>MapTitanColEditorFocusPolicy</name>
    <message>
        <source>ClickNoFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ClickFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MousePressNoFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MousePressFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DblClickNoFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DblClickFocused</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyboardFocus</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyPress</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Enter</source>
        <translation>Enter</translation>
    </message>
    <message>
        <source>KeyPress_F2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>EatingKeyEvents</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>EatingMouseEvents</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapTitanColEditores</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Auto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>String</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Memo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ComboBoxBlob</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Numeric</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CheckBox</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ComboBox</source>
        <translation>ComboBox</translation>
    </message>
    <message>
        <source>Tabla</source>
        <translation>Table</translation>
    </message>
    <message>
        <source>DateTime</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Time</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Date</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Picture</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ComboBoxPicture</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Manómetro</source>
        <translation>Pressure gauge</translation>
    </message>
    <message>
        <source>Reloj</source>
        <translation>Clock</translation>
    </message>
    <message>
        <source>Barra de progreso</source>
        <translation>Progress bar</translation>
    </message>
    <message>
        <source>Slider</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Vista de datos</source>
        <translation>Data view</translation>
    </message>
</context>
<context>
    <name>MapTitanColFixedKinds</name>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
</context>
<context>
    <name>MapTitanColIconApperance</name>
    <message>
        <source>Invisible</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Solo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
</context>
<context>
    <name>MapTitanColSummaryTypes</name>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Suma</source>
        <translation>Sum</translation>
    </message>
    <message>
        <source>Menor</source>
        <translation>Less</translation>
    </message>
    <message>
        <source>Mayor</source>
        <translation>Greater</translation>
    </message>
    <message>
        <source>Nº fichas</source>
        <translation>No. of records</translation>
    </message>
    <message>
        <source>Porcentaje</source>
        <translation>Percentage</translation>
    </message>
</context>
<context>
    <name>MapTitanGridGridLineStyle</name>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Ambas</source>
        <translation>Both</translation>
    </message>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
</context>
<context>
    <name>MapTitanGridGroupRowStyle</name>
    <message>
        <source>Estandar</source>
        <translation>Standard</translation>
    </message>
    <message>
        <source>Office 11</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>MapToolbarEstilos</name>
    <message>
        <source>Icono y texto debajo</source>
        <translation>Icon and text below</translation>
    </message>
    <message>
        <source>Icono y texto al lado</source>
        <translation>Icon and text beside</translation>
    </message>
    <message>
        <source>Icono</source>
        <translation>Icon</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
</context>
<context>
    <name>MapToolbarSizeIconos</name>
    <message>
        <source>Pequeño</source>
        <translation>Small</translation>
    </message>
    <message>
        <source>Mediano</source>
        <translation>Medium</translation>
    </message>
    <message>
        <source>Grande</source>
        <translation>Large</translation>
    </message>
</context>
<context>
    <name>MapTriggerTipos</name>
    <message>
        <source>Alta: Anterior a un alta de ficha</source>
        <translation>New: Before a record is added</translation>
    </message>
    <message>
        <source>Alta: Interno a un alta de ficha</source>
        <translation>New: While a record is added</translation>
    </message>
    <message>
        <source>Alta: Posterior a un alta de ficha</source>
        <translation>New: After a record is added</translation>
    </message>
    <message>
        <source>Modificación: Anterior a una modificación de ficha</source>
        <translation>Modification: Before a record is modified</translation>
    </message>
    <message>
        <source>Modificación: Interno a una modificación de ficha</source>
        <translation>Modification: While a record is modified</translation>
    </message>
    <message>
        <source>Modificación: Posterior a una modificación de ficha</source>
        <translation>Modification: After a record is modified</translation>
    </message>
    <message>
        <source>Baja: Anterior a una baja de ficha</source>
        <translation>Deletion: Before a record is deleted</translation>
    </message>
    <message>
        <source>Baja: Interno a una baja de ficha</source>
        <translation>Deletion: While a record is deleted</translation>
    </message>
    <message>
        <source>Baja: Posterior a una baja de ficha</source>
        <translation>Deletion: After a record is deleted</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>MapVariablePersistencias</name>
    <message>
        <source>Disco</source>
        <translation>Disk</translation>
    </message>
    <message>
        <source>Memoria</source>
        <translation>Memory</translation>
    </message>
</context>
<context>
    <name>MapVariableTipos</name>
    <message>
        <source>Alfabético</source>
        <translation>Alphabetic</translation>
    </message>
    <message>
        <source>Numérico</source>
        <translation>Numeric</translation>
    </message>
    <message>
        <source>Fecha</source>
        <translation>Date</translation>
    </message>
    <message>
        <source>Hora</source>
        <translation>Time of day</translation>
    </message>
    <message>
        <source>Tiempo</source>
        <translation>Time</translation>
    </message>
    <message>
        <source>Booleano</source>
        <translation>Boolean</translation>
    </message>
</context>
<context>
    <name>NombraFicha</name>
    <message>
        <source>Una ficha de %1</source>
        <translation>A record of %1</translation>
    </message>
    <message>
        <source>La ficha %1 de %2</source>
        <translation>Record %1 of %2</translation>
    </message>
</context>
<context>
    <name>QObject</name>
    <message>
        <source>Principal</source>
        <translation>Main</translation>
    </message>
    <message>
        <source>Icono</source>
        <translation>Icon</translation>
    </message>
    <message>
        <source>Se han corregido diferencias con sus maestros en los campos
%1</source>
        <translation>Differences with its masters have been corrected in the fields
%1</translation>
    </message>
    <message>
        <source>Usuario inexistente</source>
        <translation>The user does not exist</translation>
    </message>
    <message>
        <source>Tarea inexistente</source>
        <translation>The task does not exist</translation>
    </message>
    <message>
        <source>Error en la comunicación con el servidor</source>
        <translation>Error in the communication with the server</translation>
    </message>
    <message>
        <source>Usuario/contraseña no válidos</source>
        <translation>Invalid user or password</translation>
    </message>
    <message>
        <source>Ya existe el fichero o directorio</source>
        <translation>The file or directory already exists</translation>
    </message>
    <message>
        <source>Fichero o directorio inexistente</source>
        <translation>The file or directory does not exist</translation>
    </message>
    <message>
        <source>Usuario no autorizado</source>
        <translation>User not authorised</translation>
    </message>
    <message>
        <source>El servidor no ha podido realizar la operación</source>
        <translation>The server could not carry out the operation</translation>
    </message>
    <message>
        <source>Error: el directorio tiene instancias de datos en ejecución</source>
        <translation>Error: the directory has data instances that are running</translation>
    </message>
    <message>
        <source>Error: el fichero tiene instancias de datos en ejecución</source>
        <translation>Error: the file has data instances that are running</translation>
    </message>
    <message>
        <source>No se puede leer el fichero</source>
        <translation>Cannot read the file</translation>
    </message>
    <message>
        <source>Imposible abrir el fichero</source>
        <translation>Cannot open the file</translation>
    </message>
    <message>
        <source>No se puede escribir el fichero</source>
        <translation>Cannot write the file</translation>
    </message>
    <message>
        <source>zAdmin</source>
        <translation>zAdmin</translation>
    </message>
    <message>
        <source>zDevelop</source>
        <translation>zDevelop</translation>
    </message>
    <message>
        <source>zClient</source>
        <translation>zClient</translation>
    </message>
    <message>
        <source>Disco</source>
        <translation>Disk</translation>
    </message>
    <message>
        <source>Normal (en curso)</source>
        <translation>Normal (under way)</translation>
    </message>
    <message>
        <source>Reiniciada (en curso)</source>
        <translation>Restarted (under way)</translation>
    </message>
    <message>
        <source>Finalizada OK</source>
        <translation>Finished OK</translation>
    </message>
    <message>
        <source>Abortada</source>
        <translation>Aborted</translation>
    </message>
    <message>
        <source>Deshaciendo</source>
        <translation>Undoing</translation>
    </message>
    <message>
        <source>Error</source>
        <translation>Error</translation>
    </message>
    <message>
        <source>Error de comunicación con %1. Operación: %2</source>
        <translation>Communication error with %1. Operation: %2</translation>
    </message>
    <message>
        <source>Función: %1. Error %2: %3</source>
        <translation>Function: %1. Error %2: %3</translation>
    </message>
    <message>
        <source>%1. Función: %2. Error %3: %4</source>
        <translation>%1. Function: %2. Error %3: %4</translation>
    </message>
    <message>
        <source>No se ha podido cargar la librería
Nombre: %1
ID: %2</source>
        <translation>The library could not be loaded
Name: %1
ID: %2</translation>
    </message>
    <message>
        <source>Protocolo %1: puerto %2 fuera de rango</source>
        <translation>Protocol %1: port %2 out of range</translation>
    </message>
    <message>
        <source>Protocolo %1: puerto %2 ya ocupado</source>
        <translation>Protocol %1: port %2 already in use</translation>
    </message>
    <message>
        <source>No se puede arrancar el servidor %1: %2</source>
        <translation>The server %1 cannot be started: %2</translation>
    </message>
    <message>
        <source>proceso en el servidor</source>
        <translation>process on the server</translation>
    </message>
    <message>
        <source>%1, proceso en el servidor</source>
        <translation>%1, process on the server</translation>
    </message>
    <message>
        <source>Ese usuario está trabajando.</source>
        <translation>That user is at work.</translation>
    </message>
    <message>
        <source>Error de comunicación con %1. Inténtelo otra vez.</source>
        <translation>Communication error with %1. Try again.</translation>
    </message>
</context>
<context>
    <name>QScriptEngineDebugger</name>
    <message>
        <source>View</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>QtTextElideMode</name>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Centro</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>VigiaScript</name>
    <message>
        <source>que acabe un guion</source>
        <translation>the end of a script</translation>
    </message>
</context>
<context>
    <name>XMLHttpRequestClass</name>
    <message>
        <source>la respuesta de %1</source>
        <translation>the answer of %1</translation>
    </message>
</context>
<context>
    <name>ZCBankFile</name>
    <message>
        <source>El contenido del fichero está dañado: %1</source>
        <translation>The contents of the file are damaged: %1</translation>
    </message>
</context>
<context>
    <name>ZCCalculador</name>
    <message>
        <source>Error. Símbolo desconocido: %1</source>
        <translation>Error. Unknown symbol: %1</translation>
    </message>
    <message>
        <source>Error: Campo inexistente %1</source>
        <translation>Error: There is no field %1</translation>
    </message>
    <message>
        <source>Error: Variable inexistente %1</source>
        <translation>Error: There is no variable %1</translation>
    </message>
    <message>
        <source>Error: Constante inexistente %1</source>
        <translation>Error: There is no constant %1</translation>
    </message>
    <message>
        <source>Error: Función inexistente %1</source>
        <translation>Error: There is no function %1</translation>
    </message>
    <message>
        <source>Error: Librería externa inexistente %1</source>
        <translation>Error: There is no external library %1</translation>
    </message>
    <message>
        <source>Error: Número de parámetros incorrecto en %1</source>
        <translation>Error: Wrong number of parameters in %1</translation>
    </message>
    <message>
        <source>Error: Falta un operando después de %1</source>
        <translation>Error: An operand is missing after %1</translation>
    </message>
    <message>
        <source>Error: Falta cerrar %1</source>
        <translation>Error: %1 is not closed</translation>
    </message>
    <message>
        <source>Error: La función remota %1 no ha respondido</source>
        <translation>Error: The remote function %1 has not answered</translation>
    </message>
    <message>
        <source>Error: Fórmulas demasiado anidadas</source>
        <translation>Error: Formulas too deep inside one another</translation>
    </message>
    <message>
        <source>Error: Parámetro %2 incorrecto en %1</source>
        <translation>Error: Wrong parameter %2 in %1</translation>
    </message>
    <message>
        <source>Error: %1 no tiene resultado</source>
        <translation>Error: %1 has no result</translation>
    </message>
    <message>
        <source>texto, buscado, desde</source>
        <translation>text, searched, from</translation>
    </message>
    <message>
        <source>Posición de un texto dentro de otro</source>
        <translation>Position of a text inside another</translation>
    </message>
    <message>
        <source>texto, buscado</source>
        <translation>text, searched</translation>
    </message>
    <message>
        <source>Indica si contiene un texto, sin mirar acentos</source>
        <translation>Whether it contains a text, whatever the accents</translation>
    </message>
    <message>
        <source>texto, palabras</source>
        <translation>text, words</translation>
    </message>
    <message>
        <source>Indica si contiene todas las palabras, en cualquier orden</source>
        <translation>Whether it contains all words, in any order</translation>
    </message>
    <message>
        <source>texto, otro</source>
        <translation>text, other</translation>
    </message>
    <message>
        <source>Compara sin mayúsculas ni acentos</source>
        <translation>Compares without capitals or accents</translation>
    </message>
    <message>
        <source>texto</source>
        <translation>text</translation>
    </message>
    <message>
        <source>Clave para ordenar alfabéticamente</source>
        <translation>Key for alphabetical sorting</translation>
    </message>
    <message>
        <source>Parecido entre dos textos (0 a 100)</source>
        <translation>Likeness of two texts (0 to 100)</translation>
    </message>
    <message>
        <source>texto, patrón</source>
        <translation>text, pattern</translation>
    </message>
    <message>
        <source>Indica si cumple una expresión regular</source>
        <translation>Whether it matches a regular expression</translation>
    </message>
    <message>
        <source>texto, patrón, grupo</source>
        <translation>text, pattern, group</translation>
    </message>
    <message>
        <source>Extrae lo que cumple una expresión regular</source>
        <translation>Extracts what matches a regular expression</translation>
    </message>
    <message>
        <source>texto, buscado, nuevo</source>
        <translation>text, searched, new</translation>
    </message>
    <message>
        <source>Cambia un texto por otro</source>
        <translation>Replaces a text by another</translation>
    </message>
    <message>
        <source>texto, patrón, nuevo</source>
        <translation>text, pattern, new</translation>
    </message>
    <message>
        <source>Cambia lo que cumple una expresión regular</source>
        <translation>Replaces what matches a regular expression</translation>
    </message>
    <message>
        <source>Deja solo las cifras</source>
        <translation>Leaves only the digits</translation>
    </message>
    <message>
        <source>Buscar y cambiar textos</source>
        <translation>Find and replace texts</translation>
    </message>
    <message>
        <source>fecha, festivos, descanso</source>
        <translation>date, holidays, rest</translation>
    </message>
    <message>
        <source>Indica si es día laborable</source>
        <translation>Whether it is a working day</translation>
    </message>
    <message>
        <source>desde, hasta, festivos, descanso</source>
        <translation>from, to, holidays, rest</translation>
    </message>
    <message>
        <source>Días laborables entre dos fechas</source>
        <translation>Working days between two dates</translation>
    </message>
    <message>
        <source>fecha, días, festivos, descanso</source>
        <translation>date, days, holidays, rest</translation>
    </message>
    <message>
        <source>Suma días laborables</source>
        <translation>Adds working days</translation>
    </message>
    <message>
        <source>La fecha o, si no es laborable, el siguiente que lo sea</source>
        <translation>The date or, if it is no working day, the next one that is</translation>
    </message>
    <message>
        <source>año</source>
        <translation>year</translation>
    </message>
    <message>
        <source>Domingo de Pascua</source>
        <translation>Easter Sunday</translation>
    </message>
    <message>
        <source>fecha, desde</source>
        <translation>date, from</translation>
    </message>
    <message>
        <source>Próximo aniversario o cumpleaños</source>
        <translation>Next anniversary or birthday</translation>
    </message>
    <message>
        <source>fecha, días, díasPago</source>
        <translation>date, days, paymentDays</translation>
    </message>
    <message>
        <source>Vencimiento con días fijos de pago</source>
        <translation>Due date with fixed payment days</translation>
    </message>
    <message>
        <source>desde1, hasta1, desde2, hasta2</source>
        <translation>from1, to1, from2, to2</translation>
    </message>
    <message>
        <source>Días comunes a dos periodos</source>
        <translation>Days that two periods share</translation>
    </message>
    <message>
        <source>desde, hasta</source>
        <translation>from, to</translation>
    </message>
    <message>
        <source>Días con meses de 30 (año de 360)</source>
        <translation>Days with months of 30 (year of 360)</translation>
    </message>
    <message>
        <source>Calendario y plazos</source>
        <translation>Calendar and terms</translation>
    </message>
    <message>
        <source>Indica si es un NIF, NIE o CIF correcto</source>
        <translation>Whether it is a correct NIF, NIE or CIF</translation>
    </message>
    <message>
        <source>número</source>
        <translation>number</translation>
    </message>
    <message>
        <source>Letra de un DNI o NIE</source>
        <translation>Letter of a DNI or NIE</translation>
    </message>
    <message>
        <source>texto, país</source>
        <translation>text, country</translation>
    </message>
    <message>
        <source>Indica si es un NIF-IVA europeo</source>
        <translation>Whether it is a European VAT number</translation>
    </message>
    <message>
        <source>Indica si es un IBAN correcto</source>
        <translation>Whether it is a correct IBAN</translation>
    </message>
    <message>
        <source>país, cuenta</source>
        <translation>country, account</translation>
    </message>
    <message>
        <source>IBAN de una cuenta nacional</source>
        <translation>IBAN of a national account</translation>
    </message>
    <message>
        <source>nif, sufijo, país</source>
        <translation>nif, suffix, country</translation>
    </message>
    <message>
        <source>Identificador de acreedor para recibos</source>
        <translation>Creditor identifier for direct debits</translation>
    </message>
    <message>
        <source>Indica si es un código EAN o GTIN correcto</source>
        <translation>Whether it is a correct EAN or GTIN code</translation>
    </message>
    <message>
        <source>Dígito de control de un código EAN o GTIN</source>
        <translation>Check digit of an EAN or GTIN code</translation>
    </message>
    <message>
        <source>Indica si es un número de tarjeta correcto (Luhn)</source>
        <translation>Whether it is a correct card number (Luhn)</translation>
    </message>
    <message>
        <source>Indica si es un número de afiliación correcto</source>
        <translation>Whether it is a correct social security number</translation>
    </message>
    <message>
        <source>Indica si es una dirección de correo</source>
        <translation>Whether it is an e-mail address</translation>
    </message>
    <message>
        <source>texto, prefijo</source>
        <translation>text, prefix</translation>
    </message>
    <message>
        <source>Teléfono en forma internacional</source>
        <translation>Telephone in international form</translation>
    </message>
    <message>
        <source>códigoPostal</source>
        <translation>postcode</translation>
    </message>
    <message>
        <source>Provincia de un código postal</source>
        <translation>Province of a postcode</translation>
    </message>
    <message>
        <source>código, campo</source>
        <translation>code, field</translation>
    </message>
    <message>
        <source>Dato de una etiqueta logística: lote, caducidad</source>
        <translation>Data of a logistics label: batch, expiry</translation>
    </message>
    <message>
        <source>Documentos y códigos</source>
        <translation>Documents and codes</translation>
    </message>
    <message>
        <source>importe, moneda</source>
        <translation>amount, currency</translation>
    </message>
    <message>
        <source>Redondea a los decimales de la moneda</source>
        <translation>Rounds to the decimals of the currency</translation>
    </message>
    <message>
        <source>total, tipo</source>
        <translation>total, rate</translation>
    </message>
    <message>
        <source>Impuesto que contiene un total</source>
        <translation>Tax that a total contains</translation>
    </message>
    <message>
        <source>precio, descuento1, descuento2, descuento3, descuento4, descuento5</source>
        <translation>price, discount1, discount2, discount3, discount4, discount5</translation>
    </message>
    <message>
        <source>Precio tras varios descuentos seguidos</source>
        <translation>Price after several discounts in a row</translation>
    </message>
    <message>
        <source>coste, venta</source>
        <translation>cost, sale</translation>
    </message>
    <message>
        <source>Margen sobre la venta (%)</source>
        <translation>Margin on the sale (%)</translation>
    </message>
    <message>
        <source>coste, margen</source>
        <translation>cost, margin</translation>
    </message>
    <message>
        <source>Precio para un margen sobre la venta</source>
        <translation>Price for a margin on the sale</translation>
    </message>
    <message>
        <source>antes, después</source>
        <translation>before, after</translation>
    </message>
    <message>
        <source>Variación en %</source>
        <translation>Change in %</translation>
    </message>
    <message>
        <source>importe, partes, número, decimales</source>
        <translation>amount, parts, number, decimals</translation>
    </message>
    <message>
        <source>Un plazo de un importe en partes iguales</source>
        <translation>One instalment of an amount in equal parts</translation>
    </message>
    <message>
        <source>importe, pesos, número, decimales</source>
        <translation>amount, weights, number, decimals</translation>
    </message>
    <message>
        <source>Una parte de un reparto proporcional</source>
        <translation>One share of a proportional split</translation>
    </message>
    <message>
        <source>base, límites, tipos</source>
        <translation>base, limits, rates</translation>
    </message>
    <message>
        <source>Cuota por tramos: impuestos, comisiones</source>
        <translation>Amount by brackets: taxes, commissions</translation>
    </message>
    <message>
        <source>importe, desde, hasta, inicio, fin</source>
        <translation>amount, from, to, start, end</translation>
    </message>
    <message>
        <source>Parte de un importe por días</source>
        <translation>Part of an amount by days</translation>
    </message>
    <message>
        <source>cuenta, cifras</source>
        <translation>account, digits</translation>
    </message>
    <message>
        <source>Completa una cuenta contable abreviada</source>
        <translation>Completes a shortened account number</translation>
    </message>
    <message>
        <source>existencias, coste, entrada, costeEntrada</source>
        <translation>stock, cost, entry, entryCost</translation>
    </message>
    <message>
        <source>Precio medio ponderado</source>
        <translation>Weighted average price</translation>
    </message>
    <message>
        <source>necesidad, mínimo, múltiplo</source>
        <translation>need, minimum, multiple</translation>
    </message>
    <message>
        <source>Cantidad a pedir por mínimo y envase</source>
        <translation>Quantity to order by minimum and package</translation>
    </message>
    <message>
        <source>desviación, plazo, servicio</source>
        <translation>deviation, term, service</translation>
    </message>
    <message>
        <source>Existencias de seguridad</source>
        <translation>Safety stock</translation>
    </message>
    <message>
        <source>Comercio y almacén</source>
        <translation>Trade and warehouse</translation>
    </message>
    <message>
        <source>condición, siCierto, siFalso</source>
        <translation>condition, ifTrue, ifFalse</translation>
    </message>
    <message>
        <source>Un valor u otro según se cumpla la condición</source>
        <translation>One value or the other, as the condition is met</translation>
    </message>
    <message>
        <source>posición, valor1, valor2, valor3, valor4, valor5</source>
        <translation>position, value1, value2, value3, value4, value5</translation>
    </message>
    <message>
        <source>Elige un valor por su posición</source>
        <translation>Chooses a value by its position</translation>
    </message>
    <message>
        <source>valor, otro</source>
        <translation>value, other</translation>
    </message>
    <message>
        <source>El valor o, si está vacío, otro</source>
        <translation>The value or, if it is empty, the other</translation>
    </message>
    <message>
        <source>El valor o, si da error, otro</source>
        <translation>The value or, if it gives an error, the other</translation>
    </message>
    <message>
        <source>condición</source>
        <translation>condition</translation>
    </message>
    <message>
        <source>Niega una condición</source>
        <translation>Negates a condition</translation>
    </message>
    <message>
        <source>valor</source>
        <translation>value</translation>
    </message>
    <message>
        <source>Indica si hay un valor</source>
        <translation>Whether there is a value</translation>
    </message>
    <message>
        <source>valor, opción1, opción2, opción3, opción4, opción5</source>
        <translation>value, option1, option2, option3, option4, option5</translation>
    </message>
    <message>
        <source>Indica si el valor es uno de los indicados</source>
        <translation>Whether the value is one of those given</translation>
    </message>
    <message>
        <source>valor, mínimo, máximo</source>
        <translation>value, minimum, maximum</translation>
    </message>
    <message>
        <source>Indica si el valor está entre dos límites</source>
        <translation>Whether the value lies between two limits</translation>
    </message>
    <message>
        <source>mensaje</source>
        <translation>message</translation>
    </message>
    <message>
        <source>Detiene la fórmula con un mensaje</source>
        <translation>Stops the formula with a message</translation>
    </message>
    <message>
        <source>Condiciones</source>
        <translation>Conditions</translation>
    </message>
    <message>
        <source>texto, decimal</source>
        <translation>text, decimal</translation>
    </message>
    <message>
        <source>Texto a número</source>
        <translation>Text to number</translation>
    </message>
    <message>
        <source>Valor a texto, sin formato</source>
        <translation>Value to text, without format</translation>
    </message>
    <message>
        <source>texto, formato</source>
        <translation>text, format</translation>
    </message>
    <message>
        <source>Texto a fecha</source>
        <translation>Text to date</translation>
    </message>
    <message>
        <source>Texto a hora</source>
        <translation>Text to time</translation>
    </message>
    <message>
        <source>Texto a fecha y hora</source>
        <translation>Text to date and time</translation>
    </message>
    <message>
        <source>Indica si el texto es un número</source>
        <translation>Whether the text is a number</translation>
    </message>
    <message>
        <source>Indica si el texto es una fecha</source>
        <translation>Whether the text is a date</translation>
    </message>
    <message>
        <source>x, decimales, agrupar</source>
        <translation>x, decimals, group</translation>
    </message>
    <message>
        <source>Número con formato</source>
        <translation>Number with format</translation>
    </message>
    <message>
        <source>x, moneda, femenino</source>
        <translation>x, currency, feminine</translation>
    </message>
    <message>
        <source>Número o importe en letra</source>
        <translation>Number or amount in words</translation>
    </message>
    <message>
        <source>x, base, cifras</source>
        <translation>x, base, digits</translation>
    </message>
    <message>
        <source>Número en otra base: hexadecimal</source>
        <translation>Number in another base: hexadecimal</translation>
    </message>
    <message>
        <source>texto, base</source>
        <translation>text, base</translation>
    </message>
    <message>
        <source>Texto en otra base a número</source>
        <translation>Text in another base to number</translation>
    </message>
    <message>
        <source>x, de, a</source>
        <translation>x, from, to</translation>
    </message>
    <message>
        <source>Cambia de unidad de medida</source>
        <translation>Converts a unit of measurement</translation>
    </message>
    <message>
        <source>Conversión y formato</source>
        <translation>Conversion and format</translation>
    </message>
    <message>
        <source>valor1, valor2, valor3, valor4, valor5, valor6</source>
        <translation>value1, value2, value3, value4, value5, value6</translation>
    </message>
    <message>
        <source>Suma de varios valores o listas</source>
        <translation>Sum of several values or lists</translation>
    </message>
    <message>
        <source>Media de varios valores o listas</source>
        <translation>Average of several values or lists</translation>
    </message>
    <message>
        <source>valores, pesos</source>
        <translation>values, weights</translation>
    </message>
    <message>
        <source>Media ponderada: notas, costes</source>
        <translation>Weighted average: marks, costs</translation>
    </message>
    <message>
        <source>lista, población</source>
        <translation>list, population</translation>
    </message>
    <message>
        <source>Desviación típica</source>
        <translation>Standard deviation</translation>
    </message>
    <message>
        <source>lista, porcentaje</source>
        <translation>list, percentage</translation>
    </message>
    <message>
        <source>Mediana o percentil</source>
        <translation>Median or percentile</translation>
    </message>
    <message>
        <source>lista, pasos</source>
        <translation>list, steps</translation>
    </message>
    <message>
        <source>Previsión según la tendencia</source>
        <translation>Forecast by the trend</translation>
    </message>
    <message>
        <source>valor, lista, ascendente</source>
        <translation>value, list, ascending</translation>
    </message>
    <message>
        <source>Puesto de un valor: 1, el más alto</source>
        <translation>Rank of a value: 1, the highest</translation>
    </message>
    <message>
        <source>Estadística</source>
        <translation>Statistics</translation>
    </message>
    <message>
        <source>años</source>
        <translation>years</translation>
    </message>
    <message>
        <source>mes</source>
        <translation>month</translation>
    </message>
    <message>
        <source>meses</source>
        <translation>months</translation>
    </message>
    <message>
        <source>día</source>
        <translation>day</translation>
    </message>
    <message>
        <source>días</source>
        <translation>days</translation>
    </message>
    <message>
        <source> y </source>
        <translation> and </translation>
    </message>
    <message>
        <source>Fecha de hoy</source>
        <translation>Today&apos;s date</translation>
    </message>
    <message>
        <source>año, mes, día</source>
        <translation>year, month, day</translation>
    </message>
    <message>
        <source>Fecha a partir de año, mes y día</source>
        <translation>Date from year, month and day</translation>
    </message>
    <message>
        <source>fecha</source>
        <translation>date</translation>
    </message>
    <message>
        <source>Año de una fecha</source>
        <translation>Year of a date</translation>
    </message>
    <message>
        <source>Mes de una fecha</source>
        <translation>Month of a date</translation>
    </message>
    <message>
        <source>Día del mes</source>
        <translation>Day of the month</translation>
    </message>
    <message>
        <source>Día de la semana: lunes 1, domingo 7</source>
        <translation>Day of the week: Monday 1, Sunday 7</translation>
    </message>
    <message>
        <source>Semana del año (ISO)</source>
        <translation>Week of the year (ISO)</translation>
    </message>
    <message>
        <source>Año al que pertenece esa semana</source>
        <translation>Year to which that week belongs</translation>
    </message>
    <message>
        <source>Trimestre de una fecha</source>
        <translation>Quarter of a date</translation>
    </message>
    <message>
        <source>fecha, mes</source>
        <translation>date, month</translation>
    </message>
    <message>
        <source>Año en que empezó el ejercicio o curso</source>
        <translation>Year in which the financial or school year began</translation>
    </message>
    <message>
        <source>fecha, meses</source>
        <translation>date, months</translation>
    </message>
    <message>
        <source>Primer día del mes o de otro posterior</source>
        <translation>First day of the month or of a later one</translation>
    </message>
    <message>
        <source>Último día del mes o de otro posterior</source>
        <translation>Last day of the month or of a later one</translation>
    </message>
    <message>
        <source>año, semana, día</source>
        <translation>year, week, day</translation>
    </message>
    <message>
        <source>Fecha de una semana del año</source>
        <translation>Date of a week of the year</translation>
    </message>
    <message>
        <source>Suma meses sin pasar del fin de mes</source>
        <translation>Adds months without passing the end of the month</translation>
    </message>
    <message>
        <source>Meses completos entre dos fechas</source>
        <translation>Full months between two dates</translation>
    </message>
    <message>
        <source>nacimiento, fecha</source>
        <translation>birth, date</translation>
    </message>
    <message>
        <source>Edad o años completos</source>
        <translation>Age or full years</translation>
    </message>
    <message>
        <source>Edad en años, meses y días</source>
        <translation>Age in years, months and days</translation>
    </message>
    <message>
        <source>valor, formato</source>
        <translation>value, format</translation>
    </message>
    <message>
        <source>Fecha u hora con formato</source>
        <translation>Date or time with format</translation>
    </message>
    <message>
        <source>Fechas</source>
        <translation>Dates</translation>
    </message>
    <message>
        <source>capital, tipo, días, base</source>
        <translation>capital, rate, days, base</translation>
    </message>
    <message>
        <source>Interés simple</source>
        <translation>Simple interest</translation>
    </message>
    <message>
        <source>nominal, pagos</source>
        <translation>nominal, payments</translation>
    </message>
    <message>
        <source>Tipo anual equivalente (TAE)</source>
        <translation>Annual percentage rate (APR)</translation>
    </message>
    <message>
        <source>tipo, periodos, aporte, inicial</source>
        <translation>rate, periods, payment, initial</translation>
    </message>
    <message>
        <source>Valor final de un ahorro</source>
        <translation>Final value of savings</translation>
    </message>
    <message>
        <source>tipo, periodos, cobro, final</source>
        <translation>rate, periods, receipt, final</translation>
    </message>
    <message>
        <source>Valor actual de cobros iguales</source>
        <translation>Present value of equal receipts</translation>
    </message>
    <message>
        <source>tipo, flujos, fechas</source>
        <translation>rate, flows, dates</translation>
    </message>
    <message>
        <source>Valor actual neto</source>
        <translation>Net present value</translation>
    </message>
    <message>
        <source>flujos, fechas</source>
        <translation>flows, dates</translation>
    </message>
    <message>
        <source>Tasa interna de retorno</source>
        <translation>Internal rate of return</translation>
    </message>
    <message>
        <source>capital, tipo, meses</source>
        <translation>capital, rate, months</translation>
    </message>
    <message>
        <source>Cuota mensual de un préstamo</source>
        <translation>Monthly payment of a loan</translation>
    </message>
    <message>
        <source>capital, tipo, meses, número</source>
        <translation>capital, rate, months, number</translation>
    </message>
    <message>
        <source>Intereses de una cuota</source>
        <translation>Interest of one payment</translation>
    </message>
    <message>
        <source>Capital pendiente tras una cuota</source>
        <translation>Capital outstanding after a payment</translation>
    </message>
    <message>
        <source>capital, cuota, meses</source>
        <translation>capital, payment, months</translation>
    </message>
    <message>
        <source>Tipo de interés de un préstamo</source>
        <translation>Interest rate of a loan</translation>
    </message>
    <message>
        <source>coste, residual, años, número, método</source>
        <translation>cost, residual, years, number, method</translation>
    </message>
    <message>
        <source>Amortización de un año</source>
        <translation>Depreciation of one year</translation>
    </message>
    <message>
        <source>Finanzas</source>
        <translation>Finance</translation>
    </message>
    <message>
        <source>Fecha y hora actuales</source>
        <translation>Current date and time</translation>
    </message>
    <message>
        <source>hora, minuto, segundo</source>
        <translation>hour, minute, second</translation>
    </message>
    <message>
        <source>Hora a partir de horas, minutos y segundos</source>
        <translation>Time from hours, minutes and seconds</translation>
    </message>
    <message>
        <source>fecha, hora</source>
        <translation>date, time</translation>
    </message>
    <message>
        <source>Une fecha y hora</source>
        <translation>Joins date and time</translation>
    </message>
    <message>
        <source>hora</source>
        <translation>hour</translation>
    </message>
    <message>
        <source>Horas, de 0 a 23</source>
        <translation>Hours, from 0 to 23</translation>
    </message>
    <message>
        <source>Minutos, de 0 a 59</source>
        <translation>Minutes, from 0 to 59</translation>
    </message>
    <message>
        <source>Segundos, de 0 a 59</source>
        <translation>Seconds, from 0 to 59</translation>
    </message>
    <message>
        <source>valor, horas, minutos, segundos</source>
        <translation>value, hours, minutes, seconds</translation>
    </message>
    <message>
        <source>Suma horas, minutos y segundos</source>
        <translation>Adds hours, minutes and seconds</translation>
    </message>
    <message>
        <source>Minutos entre dos horas</source>
        <translation>Minutes between two times</translation>
    </message>
    <message>
        <source>entrada, salida, desde, hasta</source>
        <translation>in, out, from, to</translation>
    </message>
    <message>
        <source>Minutos de un turno en una franja: nocturnidad</source>
        <translation>Minutes of a shift within a time band: night work</translation>
    </message>
    <message>
        <source>valor, minutos</source>
        <translation>value, minutes</translation>
    </message>
    <message>
        <source>Redondea la hora: fichajes</source>
        <translation>Rounds the time: clocking in</translation>
    </message>
    <message>
        <source>minutos</source>
        <translation>minutes</translation>
    </message>
    <message>
        <source>Minutos como horas:minutos</source>
        <translation>Minutes as hours:minutes</translation>
    </message>
    <message>
        <source>Horas:minutos en minutos</source>
        <translation>Hours:minutes in minutes</translation>
    </message>
    <message>
        <source>valor, deZona, aZona</source>
        <translation>value, fromZone, toZone</translation>
    </message>
    <message>
        <source>Cambia de zona horaria</source>
        <translation>Changes the time zone</translation>
    </message>
    <message>
        <source>Horas y duraciones</source>
        <translation>Times and durations</translation>
    </message>
    <message>
        <source>html</source>
        <translation>html</translation>
    </message>
    <message>
        <source>Texto de un HTML, sin etiquetas</source>
        <translation>Text of an HTML, without tags</translation>
    </message>
    <message>
        <source>Prepara un texto para HTML o XML</source>
        <translation>Prepares a text for HTML or XML</translation>
    </message>
    <message>
        <source>Prepara un texto para una URL</source>
        <translation>Prepares a text for a URL</translation>
    </message>
    <message>
        <source>Valor en JSON</source>
        <translation>Value in JSON</translation>
    </message>
    <message>
        <source>json, ruta</source>
        <translation>json, path</translation>
    </message>
    <message>
        <source>Dato de un JSON</source>
        <translation>Value from a JSON</translation>
    </message>
    <message>
        <source>valor, separador</source>
        <translation>value, separator</translation>
    </message>
    <message>
        <source>Prepara un dato para CSV</source>
        <translation>Prepares a value for CSV</translation>
    </message>
    <message>
        <source>linea, posición, separador</source>
        <translation>line, position, separator</translation>
    </message>
    <message>
        <source>Dato de una línea CSV</source>
        <translation>Value from a CSV line</translation>
    </message>
    <message>
        <source>texto, algoritmo, codificación</source>
        <translation>text, algorithm, encoding</translation>
    </message>
    <message>
        <source>Resumen criptográfico (hash)</source>
        <translation>Cryptographic digest (hash)</translation>
    </message>
    <message>
        <source>texto, método</source>
        <translation>text, method</translation>
    </message>
    <message>
        <source>Suma de control para dispositivos</source>
        <translation>Checksum for devices</translation>
    </message>
    <message>
        <source>Identificador único nuevo (UUID)</source>
        <translation>New unique identifier (UUID)</translation>
    </message>
    <message>
        <source>longitud, caracteres</source>
        <translation>length, characters</translation>
    </message>
    <message>
        <source>Código secreto al azar: claves, vales</source>
        <translation>Random secret code: keys, vouchers</translation>
    </message>
    <message>
        <source>texto, alfabeto</source>
        <translation>text, alphabet</translation>
    </message>
    <message>
        <source>Indica si el texto cabe en el alfabeto de un campo</source>
        <translation>Whether the text fits the alphabet of a field</translation>
    </message>
    <message>
        <source>Posición del primer carácter del alfabeto</source>
        <translation>Position of the first character of the alphabet</translation>
    </message>
    <message>
        <source>Texto como quedará en el campo</source>
        <translation>Text as the field will have it</translation>
    </message>
    <message>
        <source>carácter, alfabeto</source>
        <translation>character, alphabet</translation>
    </message>
    <message>
        <source>Código de un carácter en el alfabeto</source>
        <translation>Code of a character in the alphabet</translation>
    </message>
    <message>
        <source>código, alfabeto</source>
        <translation>code, alphabet</translation>
    </message>
    <message>
        <source>Carácter de un código del alfabeto</source>
        <translation>Character of a code of the alphabet</translation>
    </message>
    <message>
        <source>Intercambio y seguridad</source>
        <translation>Exchange and security</translation>
    </message>
    <message>
        <source>Forma una lista con varios valores</source>
        <translation>Makes a list of several values</translation>
    </message>
    <message>
        <source>lista</source>
        <translation>list</translation>
    </message>
    <message>
        <source>Número de elementos</source>
        <translation>Number of items</translation>
    </message>
    <message>
        <source>lista, posición</source>
        <translation>list, position</translation>
    </message>
    <message>
        <source>Elemento que ocupa una posición</source>
        <translation>Item at a position</translation>
    </message>
    <message>
        <source>lista, valor</source>
        <translation>list, value</translation>
    </message>
    <message>
        <source>Posición de un valor en la lista</source>
        <translation>Position of a value in the list</translation>
    </message>
    <message>
        <source>Añade un elemento</source>
        <translation>Adds an item</translation>
    </message>
    <message>
        <source>lista, descendente</source>
        <translation>list, descending</translation>
    </message>
    <message>
        <source>Ordena la lista</source>
        <translation>Sorts the list</translation>
    </message>
    <message>
        <source>lista, otra</source>
        <translation>list, other</translation>
    </message>
    <message>
        <source>Reúne dos listas sin repetidos</source>
        <translation>Joins two lists without repeats</translation>
    </message>
    <message>
        <source>Elementos comunes a dos listas</source>
        <translation>Items that two lists share</translation>
    </message>
    <message>
        <source>Quita los elementos de otra lista</source>
        <translation>Takes away the items of another list</translation>
    </message>
    <message>
        <source>lista, separador, último</source>
        <translation>list, separator, last</translation>
    </message>
    <message>
        <source>Une la lista en un texto</source>
        <translation>Joins the list into a text</translation>
    </message>
    <message>
        <source>texto, separador</source>
        <translation>text, separator</translation>
    </message>
    <message>
        <source>Parte un texto en una lista</source>
        <translation>Splits a text into a list</translation>
    </message>
    <message>
        <source>valor, claves, valores, otro</source>
        <translation>value, keys, values, other</translation>
    </message>
    <message>
        <source>Traduce una clave a su valor</source>
        <translation>Translates a key into its value</translation>
    </message>
    <message>
        <source>valor, límites, valores</source>
        <translation>value, limits, values</translation>
    </message>
    <message>
        <source>Valor del tramo en que cae: tarifas, tipos por fecha</source>
        <translation>Value of the bracket in which it falls: prices, rates by date</translation>
    </message>
    <message>
        <source>Listas</source>
        <translation>Lists</translation>
    </message>
    <message>
        <source>base, exponente</source>
        <translation>base, exponent</translation>
    </message>
    <message>
        <source>Potencia: base elevada a exponente</source>
        <translation>Power: base raised to exponent</translation>
    </message>
    <message>
        <source>x</source>
        <translation>x</translation>
    </message>
    <message>
        <source>Raíz cuadrada</source>
        <translation>Square root</translation>
    </message>
    <message>
        <source>Número e elevado a x</source>
        <translation>Number e raised to x</translation>
    </message>
    <message>
        <source>Logaritmo natural</source>
        <translation>Natural logarithm</translation>
    </message>
    <message>
        <source>x, base</source>
        <translation>x, base</translation>
    </message>
    <message>
        <source>Logaritmo decimal o de otra base</source>
        <translation>Logarithm to base 10 or another</translation>
    </message>
    <message>
        <source>Número pi</source>
        <translation>Number pi</translation>
    </message>
    <message>
        <source>ángulo</source>
        <translation>angle</translation>
    </message>
    <message>
        <source>Seno (radianes)</source>
        <translation>Sine (radians)</translation>
    </message>
    <message>
        <source>Coseno (radianes)</source>
        <translation>Cosine (radians)</translation>
    </message>
    <message>
        <source>Tangente (radianes)</source>
        <translation>Tangent (radians)</translation>
    </message>
    <message>
        <source>y, x</source>
        <translation>y, x</translation>
    </message>
    <message>
        <source>Ángulo de una tangente (radianes)</source>
        <translation>Angle of a tangent (radians)</translation>
    </message>
    <message>
        <source>x, x1, y1, x2, y2</source>
        <translation>x, x1, y1, x2, y2</translation>
    </message>
    <message>
        <source>Valor intermedio entre dos puntos</source>
        <translation>Value between two points</translation>
    </message>
    <message>
        <source>latitud1, longitud1, latitud2, longitud2</source>
        <translation>latitude1, longitude1, latitude2, longitude2</translation>
    </message>
    <message>
        <source>Distancia en km entre dos lugares</source>
        <translation>Distance in km between two places</translation>
    </message>
    <message>
        <source>Matemáticas</source>
        <translation>Mathematics</translation>
    </message>
    <message>
        <source>Número de caracteres</source>
        <translation>Number of characters</translation>
    </message>
    <message>
        <source>texto, cantidad</source>
        <translation>text, count</translation>
    </message>
    <message>
        <source>Primeros caracteres de un texto</source>
        <translation>First characters of a text</translation>
    </message>
    <message>
        <source>Últimos caracteres de un texto</source>
        <translation>Last characters of a text</translation>
    </message>
    <message>
        <source>texto, desde, cantidad</source>
        <translation>text, from, count</translation>
    </message>
    <message>
        <source>Caracteres a partir de una posición</source>
        <translation>Characters from a position on</translation>
    </message>
    <message>
        <source>texto, marca, vez</source>
        <translation>text, mark, time</translation>
    </message>
    <message>
        <source>Texto anterior a una marca</source>
        <translation>Text before a mark</translation>
    </message>
    <message>
        <source>Texto posterior a una marca</source>
        <translation>Text after a mark</translation>
    </message>
    <message>
        <source>texto, posición</source>
        <translation>text, position</translation>
    </message>
    <message>
        <source>Palabra de una posición</source>
        <translation>Word at a position</translation>
    </message>
    <message>
        <source>Primeros caracteres sin partir palabras</source>
        <translation>First characters without breaking words</translation>
    </message>
    <message>
        <source>Lo que queda tras leftWords</source>
        <translation>What is left after leftWords</translation>
    </message>
    <message>
        <source>Texto al revés</source>
        <translation>Text backwards</translation>
    </message>
    <message>
        <source>Partes de un texto</source>
        <translation>Parts of a text</translation>
    </message>
    <message>
        <source>Texto en mayúsculas</source>
        <translation>Text in capitals</translation>
    </message>
    <message>
        <source>Texto en minúsculas</source>
        <translation>Text in small letters</translation>
    </message>
    <message>
        <source>Nombres propios: iniciales en mayúscula</source>
        <translation>Proper names: capital initials</translation>
    </message>
    <message>
        <source>Quita espacios sobrantes</source>
        <translation>Removes surplus blanks</translation>
    </message>
    <message>
        <source>texto, ancho, relleno</source>
        <translation>text, width, filling</translation>
    </message>
    <message>
        <source>Rellena por la izquierda hasta un ancho</source>
        <translation>Fills on the left up to a width</translation>
    </message>
    <message>
        <source>Rellena por la derecha hasta un ancho</source>
        <translation>Fills on the right up to a width</translation>
    </message>
    <message>
        <source>Quita los acentos</source>
        <translation>Removes the accents</translation>
    </message>
    <message>
        <source>código</source>
        <translation>code</translation>
    </message>
    <message>
        <source>Carácter de un código</source>
        <translation>Character of a code</translation>
    </message>
    <message>
        <source>Código del primer carácter</source>
        <translation>Code of the first character</translation>
    </message>
    <message>
        <source>cantidad, singular, plural</source>
        <translation>quantity, singular, plural</translation>
    </message>
    <message>
        <source>Cantidad con su nombre: 1 día, 3 días</source>
        <translation>Quantity with its name: 1 day, 3 days</translation>
    </message>
    <message>
        <source>plantilla, valor1, valor2, valor3, valor4, valor5</source>
        <translation>template, value1, value2, value3, value4, value5</translation>
    </message>
    <message>
        <source>Rellena una plantilla</source>
        <translation>Fills in a template</translation>
    </message>
    <message>
        <source>texto, máscara</source>
        <translation>text, mask</translation>
    </message>
    <message>
        <source>Da forma a un código: teléfono, cuenta</source>
        <translation>Shapes a code: telephone, account</translation>
    </message>
    <message>
        <source>Presentar textos</source>
        <translation>Present texts</translation>
    </message>
    <message>
        <source>Valor absoluto, sin signo</source>
        <translation>Absolute value, without sign</translation>
    </message>
    <message>
        <source>x, decimales</source>
        <translation>x, decimals</translation>
    </message>
    <message>
        <source>Redondeo comercial: 2,5 da 3</source>
        <translation>Commercial rounding: 2.5 gives 3</translation>
    </message>
    <message>
        <source>Redondeo a la cifra par: 2,5 da 2</source>
        <translation>Rounding to the even digit: 2.5 gives 2</translation>
    </message>
    <message>
        <source>Quita los decimales sobrantes sin redondear</source>
        <translation>Cuts surplus decimals without rounding</translation>
    </message>
    <message>
        <source>x, múltiplo</source>
        <translation>x, multiple</translation>
    </message>
    <message>
        <source>Redondea hacia abajo, a múltiplos si se indican</source>
        <translation>Rounds down, to multiples if given</translation>
    </message>
    <message>
        <source>Redondea hacia arriba, a múltiplos si se indican</source>
        <translation>Rounds up, to multiples if given</translation>
    </message>
    <message>
        <source>Redondea al múltiplo más cercano</source>
        <translation>Rounds to the nearest multiple</translation>
    </message>
    <message>
        <source>dividendo, divisor, siCero</source>
        <translation>dividend, divisor, ifZero</translation>
    </message>
    <message>
        <source>Divide, con otro valor si el divisor es cero</source>
        <translation>Divides, with another value if the divisor is zero</translation>
    </message>
    <message>
        <source>El menor de varios valores o listas</source>
        <translation>The smallest of several values or lists</translation>
    </message>
    <message>
        <source>El mayor de varios valores o listas</source>
        <translation>The largest of several values or lists</translation>
    </message>
    <message>
        <source>Número al azar entre 0 y 1</source>
        <translation>Random number between 0 and 1</translation>
    </message>
    <message>
        <source>Números y redondeo</source>
        <translation>Numbers and rounding</translation>
    </message>
    <message>
        <source>Dirección IP del servidor</source>
        <translation>IP address of the server</translation>
    </message>
    <message>
        <source>Dirección IP de este equipo</source>
        <translation>IP address of this computer</translation>
    </message>
    <message>
        <source>Nombre de este equipo</source>
        <translation>Name of this computer</translation>
    </message>
    <message>
        <source>Código del idioma en uso</source>
        <translation>Code of the language in use</translation>
    </message>
    <message>
        <source>lugar</source>
        <translation>place</translation>
    </message>
    <message>
        <source>Carpeta del sistema</source>
        <translation>System folder</translation>
    </message>
    <message>
        <source>ruta</source>
        <translation>path</translation>
    </message>
    <message>
        <source>Nombre de un fichero</source>
        <translation>Name of a file</translation>
    </message>
    <message>
        <source>Extensión de un fichero</source>
        <translation>Extension of a file</translation>
    </message>
    <message>
        <source>Carpeta de un fichero</source>
        <translation>Folder of a file</translation>
    </message>
    <message>
        <source>carpeta, nombre</source>
        <translation>folder, name</translation>
    </message>
    <message>
        <source>Ruta de un nombre en una carpeta</source>
        <translation>Path of a name in a folder</translation>
    </message>
    <message>
        <source>texto, relleno</source>
        <translation>text, filling</translation>
    </message>
    <message>
        <source>Nombre de fichero válido</source>
        <translation>Valid file name</translation>
    </message>
    <message>
        <source>Indica si existe un fichero</source>
        <translation>Whether a file exists</translation>
    </message>
    <message>
        <source>Tamaño de un fichero en bytes</source>
        <translation>Size of a file in bytes</translation>
    </message>
    <message>
        <source>Fecha y hora de un fichero</source>
        <translation>Date and time of a file</translation>
    </message>
    <message>
        <source>ruta, codificación</source>
        <translation>path, encoding</translation>
    </message>
    <message>
        <source>Contenido de un fichero de texto</source>
        <translation>Contents of a text file</translation>
    </message>
    <message>
        <source>Sistema y ficheros</source>
        <translation>System and files</translation>
    </message>
    <message>
        <source>Error: %1 no puede leer ficheros aquí</source>
        <translation>Error: %1 cannot read files here</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Suma</source>
        <translation>Sum</translation>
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
        <source>Igual que</source>
        <translation>Equal to</translation>
    </message>
    <message>
        <source>Distinto de</source>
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
        <source>Operador Y</source>
        <translation>AND operator</translation>
    </message>
    <message>
        <source>Operador O</source>
        <translation>OR operator</translation>
    </message>
    <message>
        <source>Tamaño de la lista</source>
        <translation>Size of the list</translation>
    </message>
    <message>
        <source>Posición en la lista</source>
        <translation>Position in the list</translation>
    </message>
    <message>
        <source>Página actual</source>
        <translation>Current page</translation>
    </message>
    <message>
        <source>Nº total de páginas</source>
        <translation>Total number of pages</translation>
    </message>
    <message>
        <source>Nombre del usuario</source>
        <translation>User name</translation>
    </message>
    <message>
        <source>Directorio caché cliente</source>
        <translation>Client cache directory</translation>
    </message>
    <message>
        <source>El usuario es supervisor?</source>
        <translation>Is the user a supervisor?</translation>
    </message>
    <message>
        <source>Dato de traspaso</source>
        <translation>Transferred data</translation>
    </message>
    <message>
        <source>formatString</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Error: La función remota %1 no ha respondido en dos segundos. No se espera más mientras se escribe una ficha: llámela desde un proceso en cola</source>
        <translation>Error: The remote function %1 has not answered within two seconds. Nobody waits longer while a record is being written: call it from a queued process</translation>
    </message>
    <message>
        <source>Error: Aquí se escribe un solo %1</source>
        <translation>Error: Only one %1 is written here</translation>
    </message>
</context>
<context>
    <name>ZCCambioInstalacion</name>
    <message>
        <source>Esta instalación quita o deja sin uso lo que hay en:</source>
        <translation>This installation takes away, or leaves without use, what is in:</translation>
    </message>
    <message>
        <source>Esta instalación cambia, quita o deja sin uso lo que hay en:</source>
        <translation>This installation changes, takes away, or leaves without use, what is in:</translation>
    </message>
    <message>
        <source>Las fichas que ya hay suman también lo nuevo: una factura cobrada, por ejemplo, volvería a deber algo, y el IVA que un trigger guardó en ella seguiría siendo el de antes. Si han de quedarse como están, no instale todavía: haga que el campo calculado que se suma se guarde, de tipo numérico, y ponga la fórmula nueva en su &quot;Contenido inicial&quot;.</source>
        <translation>The records that are there add up the new values, too: a paid invoice, for example, would owe something again, and the VAT that a trigger has stored in it would stay the old one. If they have to stay as they are, do not install yet: let the computed field that is added up be stored, as a number, and put the new formula into its &quot;Initial content&quot;.</translation>
    </message>
    <message>
        <source>1 registro</source>
        <translation>1 record</translation>
    </message>
    <message>
        <source>%1 registros</source>
        <translation>%1 records</translation>
    </message>
    <message>
        <source>%1, la tabla entera: %2</source>
        <translation>%1, the whole table: %2</translation>
    </message>
    <message>
        <source>%1, %2, que ahora lleva a otra tabla: %3</source>
        <translation>%1, %2, which now leads to another table: %3</translation>
    </message>
    <message>
        <source>%1, %2, que no cabe entero: %3</source>
        <translation>%1, %2, which does not fit as a whole: %3</translation>
    </message>
    <message>
        <source>%1 y %2</source>
        <translation>%1 and %2</translation>
    </message>
    <message>
        <source>donde «%1» quedaría en «%2» (escriba en %3 las fichas %4, con ese código)</source>
        <translation>where “%1” would be left as “%2” (write the records %4 in %3, with that code)</translation>
    </message>
    <message>
        <source>donde «%1» quedaría en «%2» (escriba en %3 la ficha %4, con ese código)</source>
        <translation>where “%1” would be left as “%2” (write the record %4 in %3, with that code)</translation>
    </message>
    <message>
        <source>donde «%1» sería «%2» (si no es lo mismo, dé otros códigos que %3 a esos ítems)</source>
        <translation>where “%1” would be “%2” (if that is not the same, give those items other codes than %3)</translation>
    </message>
    <message>
        <source>donde «%1» sería «%2» (si no es lo mismo, dé otro código que %3 a ese ítem)</source>
        <translation>where “%1” would be “%2” (if that is not the same, give that item another code than %3)</translation>
    </message>
    <message>
        <source>donde no había nada y habría «%1»</source>
        <translation>where there was nothing and “%1” would be</translation>
    </message>
    <message>
        <source>donde «%1» quedaría vacío</source>
        <translation>where “%1” would be empty</translation>
    </message>
    <message>
        <source>donde «%1» sería «%2»</source>
        <translation>where “%1” would be “%2”</translation>
    </message>
    <message>
        <source>%1, %2, %3</source>
        <translation>%1, %2, %3</translation>
    </message>
    <message>
        <source>la tarea programada %1 pierde su proceso, %2</source>
        <translation>the scheduled task %1 loses its process, %2</translation>
    </message>
    <message>
        <source>%1 vuelve a tener sus fichas (%2)</source>
        <translation>%1 gets its records back (%2)</translation>
    </message>
    <message>
        <source>%1 es ahora %2 (%3)</source>
        <translation>%1 is now %2 (%3)</translation>
    </message>
    <message>
        <source>¿Ha cambiado de nombre?</source>
        <translation>Has it been renamed?</translation>
    </message>
    <message>
        <source>¿Vuelve lo que se escribió antes de que se calculara? Si no, se queda lo calculado.</source>
        <translation>Does what was written before it was computed come back? If not, the computed values stay.</translation>
    </message>
    <message>
        <source>%1, lo que se había escrito</source>
        <translation>%1, what had been written</translation>
    </message>
    <message>
        <source>, como «%1»</source>
        <translation>, such as “%1”</translation>
    </message>
    <message>
        <source>%1: %2 vuelve a tener lo que tenía (%3)</source>
        <translation>%1: %2 gets back what it had (%3)</translation>
    </message>
    <message>
        <source>%1: %2 es ahora %3 (%4)</source>
        <translation>%1: %2 is now %3 (%4)</translation>
    </message>
    <message>
        <source>%1 viene de la solución %2. Instale antes esa.</source>
        <translation>%1 comes from the solution %2. Install that one first.</translation>
    </message>
    <message>
        <source>%1, que nadie podrá abrir: hereda %2, y eso no está en el servidor. Instale antes la solución que lo tiene</source>
        <translation>%1, which nobody will be able to open: it inherits %2, and that is not on the server. Install the solution that has it first</translation>
    </message>
    <message>
        <source>%1: %2 no tienen nada en %3, y con una clave única solo uno puede quedar así. Ponga %4 en la &quot;Condición para indexar&quot; de ese índice: los que no tengan nada no entrarán en él.</source>
        <translation>%1: %2 have nothing in %3, and with a unique key only one can stay like that. Put %4 into the &quot;Condition for indexing&quot; of that index: those that have nothing will not enter it.</translation>
    </message>
    <message>
        <source>%1, %2, de la solución %3, que deja de encontrar lo que usa</source>
        <translation>%1, %2, of the solution %3, which will no longer find what it uses</translation>
    </message>
    <message>
        <source>%1, %2, de la solución %3, que deja de llevar a su tabla</source>
        <translation>%1, %2, of the solution %3, which will no longer lead to its table</translation>
    </message>
    <message>
        <source>%1: hay fichas con la misma clave %2, y de cada dos una no saldría en ese orden. Cámbielas o, si no es el código ni busca por ella ningún enlace, haga que la clave acepte repetidas:
%3</source>
        <translation>%1: there are records with the same key %2, and one of each two would not appear in that order. Change them or, if it is not the code and no link searches by it, let the key take repeated ones:
%3</translation>
    </message>
</context>
<context>
    <name>ZCCampoObjeto</name>
    <message>
        <source>Texto demasiado largo para mostrarlo</source>
        <translation>Text too long to be shown</translation>
    </message>
</context>
<context>
    <name>ZCEnumList</name>
    <message>
        <source>.Ninguno</source>
        <translation>.None</translation>
    </message>
    <message>
        <source>.Ninguna</source>
        <translation>.None</translation>
    </message>
</context>
<context>
    <name>ZCFont</name>
    <message>
        <source>Sistema%1%2</source>
        <translation>System%1%2</translation>
    </message>
    <message>
        <source>, negrita</source>
        <translation>, bold</translation>
    </message>
    <message>
        <source>, cursiva</source>
        <translation>, italic</translation>
    </message>
    <message>
        <source>, tachado</source>
        <translation>, strikethrough</translation>
    </message>
    <message>
        <source>, subrayado</source>
        <translation>, underline</translation>
    </message>
</context>
<context>
    <name>ZCFormula</name>
    <message>
        <source>Zintra</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>JavaScript</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCGestorDispositivosSerie</name>
    <message>
        <source>None</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Odd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Even</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Mark</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Space</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Hardware</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Xon/Xoff</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>ZCGestorMensajes</name>
    <message>
        <source>No se puede escribir en el fichero de mensajes %1: %2</source>
        <translation>Cannot write to the message file %1: %2</translation>
    </message>
    <message>
        <source>Error cargando mensajes del servidor. Tamaño excesivo, no se han descargado todos.</source>
        <translation>Error loading messages from the server. They are too big, and not all have been downloaded.</translation>
    </message>
    <message>
        <source>Error</source>
        <translation>Error</translation>
    </message>
</context>
<context>
    <name>ZCGestorPaletas</name>
    <message>
        <source>Texto ventana</source>
        <translation>Window text</translation>
    </message>
    <message>
        <source>Boton</source>
        <translation>Button</translation>
    </message>
    <message>
        <source>Luz</source>
        <translation>Light</translation>
    </message>
    <message>
        <source>Media luz</source>
        <translation>Midlight</translation>
    </message>
    <message>
        <source>Oscuro</source>
        <translation>Dark</translation>
    </message>
    <message>
        <source>Medio</source>
        <translation>Mid</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Texto brillante</source>
        <translation>Bright text</translation>
    </message>
    <message>
        <source>Texto boton</source>
        <translation>Button text</translation>
    </message>
    <message>
        <source>Base</source>
        <translation>Base</translation>
    </message>
    <message>
        <source>Ventana</source>
        <translation>Window</translation>
    </message>
    <message>
        <source>Sombra</source>
        <translation>Shadow</translation>
    </message>
    <message>
        <source>Resaltado</source>
        <translation>Highlight</translation>
    </message>
    <message>
        <source>Texto resaltado</source>
        <translation>Highlighted text</translation>
    </message>
    <message>
        <source>Enlace</source>
        <translation>Link</translation>
    </message>
    <message>
        <source>Enlace visitado</source>
        <translation>Visited link</translation>
    </message>
    <message>
        <source>Base alternativo</source>
        <translation>Alternate base</translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Base tooltip</source>
        <translation>Tooltip base</translation>
    </message>
    <message>
        <source>Texto tooltip</source>
        <translation>Tooltip text</translation>
    </message>
</context>
<context>
    <name>ZCGestorZMailClient</name>
    <message>
        <source>No se puede guardar un mensaje en este ordenador, y se perderá al cerrar el programa: %1 (%2)</source>
        <translation>A message cannot be saved on this computer, and will be lost when the program is closed: %1 (%2)</translation>
    </message>
</context>
<context>
    <name>ZCImagen</name>
    <message>
        <source>Monocromo (1bpp)</source>
        <translation>Monochrome (1bpp)</translation>
    </message>
    <message>
        <source>Paleta personalizada (8bpp)</source>
        <translation>Custom palette (8bpp)</translation>
    </message>
    <message>
        <source>RGB (32bpp)</source>
        <translation>RGB (32bpp)</translation>
    </message>
    <message>
        <source>RGB con transparencia (32bpp)</source>
        <translation>RGB with transparency (32bpp)</translation>
    </message>
    <message>
        <source>Imágenes</source>
        <translation>Pictures</translation>
    </message>
</context>
<context>
    <name>ZCInstruInfo</name>
    <message>
        <source>Identificador de campo</source>
        <translation>Field identifier</translation>
    </message>
    <message>
        <source>Identificador de campo de correo</source>
        <translation>Mail field identifier</translation>
    </message>
    <message>
        <source>Identificador de campo objeto</source>
        <translation>Object field identifier</translation>
    </message>
    <message>
        <source>Identificador de campo objeto de dibujo</source>
        <translation>Picture object field identifier</translation>
    </message>
    <message>
        <source>Identificador de campo de la tabla seleccionada</source>
        <translation>Identifier of a field of the selected table</translation>
    </message>
    <message>
        <source>Identificador de control contenedor de formularios</source>
        <translation>Identifier of a control that holds forms</translation>
    </message>
    <message>
        <source>Identificador de dock</source>
        <translation>Dock identifier</translation>
    </message>
    <message>
        <source>Identificador de manejador de evento</source>
        <translation>Event handler identifier</translation>
    </message>
    <message>
        <source>Identificador de plural</source>
        <translation>Plural identifier</translation>
    </message>
    <message>
        <source>Identificador de índice</source>
        <translation>Index identifier</translation>
    </message>
    <message>
        <source>Identificador de subcontrol</source>
        <translation>Subcontrol identifier</translation>
    </message>
    <message>
        <source>Identificador de variable local del objeto</source>
        <translation>Identifier of a local variable of the object</translation>
    </message>
    <message>
        <source>Identificador de variable local</source>
        <translation>Local variable identifier</translation>
    </message>
    <message>
        <source>Identificador de variable local array</source>
        <translation>Local array variable identifier</translation>
    </message>
    <message>
        <source>Identificador de variable local array numérica de retorno de puertos</source>
        <translation>Local numeric array variable that receives ports</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de bucle</source>
        <translation>Local numeric loop variable</translation>
    </message>
    <message>
        <source>Identificador de variable local de retorno</source>
        <translation>Local variable that receives the result</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno</source>
        <translation>Local alphabetic variable that receives the result</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de alto</source>
        <translation>Local numeric variable that receives the height</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de ancho</source>
        <translation>Local numeric variable that receives the width</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de bytes de memoria libre</source>
        <translation>Local numeric variable that receives the bytes of free memory</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de bytes de memoria total</source>
        <translation>Local numeric variable that receives the bytes of total memory</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de carácter</source>
        <translation>Local alphabetic variable that receives the character</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de carpeta en curso</source>
        <translation>Local alphabetic variable that receives the current folder</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de dimensión X</source>
        <translation>Local numeric variable that receives dimension X</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de dimensión Y</source>
        <translation>Local numeric variable that receives dimension Y</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es directorio</source>
        <translation>Local boolean variable that receives whether it is a directory</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es ejecutable</source>
        <translation>Local boolean variable that receives whether it is executable</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es enlace</source>
        <translation>Local boolean variable that receives whether it is a link</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de error de script</source>
        <translation>Local alphabetic variable that receives the script error</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si permite escritura</source>
        <translation>Local boolean variable that receives whether it can be written</translation>
    </message>
    <message>
        <source>Identificador de variable local de fecha de retorno</source>
        <translation>Local date variable that receives the result</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es fichero</source>
        <translation>Local boolean variable that receives whether it is a file</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de número de filas</source>
        <translation>Local numeric variable that receives the number of rows</translation>
    </message>
    <message>
        <source>Identificador de variable local de hora de retorno</source>
        <translation>Local time variable that receives the result</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si hay conexión por red local</source>
        <translation>Local boolean variable that receives whether there is a LAN connection</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si permite lectura</source>
        <translation>Local boolean variable that receives whether it can be read</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de mensaje</source>
        <translation>Local alphabetic variable that receives the message</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de mensaje de error</source>
        <translation>Local alphabetic variable that receives the error message</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si hay conexión por módem</source>
        <translation>Local boolean variable that receives whether there is a modem connection</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno</source>
        <translation>Local numeric variable that receives the result</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de número de correos</source>
        <translation>Local numeric variable that receives the number of mails</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si está oculto</source>
        <translation>Local boolean variable that receives whether it is hidden</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de ok</source>
        <translation>Local boolean variable that receives ok</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de ok de script</source>
        <translation>Local boolean variable that receives ok of the script</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de contraseña</source>
        <translation>Local alphabetic variable that receives the password</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de permisos del grupo</source>
        <translation>Local numeric variable that receives the permissions of the group</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de permisos de otros</source>
        <translation>Local numeric variable that receives the permissions of others</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de permisos del propietario</source>
        <translation>Local numeric variable that receives the permissions of the owner</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de permisos del usuario</source>
        <translation>Local numeric variable that receives the permissions of the user</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de porcentaje de memoria ocupada</source>
        <translation>Local numeric variable that receives the percentage of memory in use</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de posición</source>
        <translation>Local numeric variable that receives the position</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de propietario</source>
        <translation>Local alphabetic variable that receives the owner</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si hay conexión por proxy</source>
        <translation>Local boolean variable that receives whether there is a proxy connection</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es raíz</source>
        <translation>Local boolean variable that receives whether it is the root</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de ratio</source>
        <translation>Local numeric variable that receives the ratio</translation>
    </message>
    <message>
        <source>Identificador de variable local de retorno de script</source>
        <translation>Local variable that receives the result of the script</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de senda</source>
        <translation>Local alphabetic variable that receives the path</translation>
    </message>
    <message>
        <source>Identificador de variable local alfabética de retorno de senda en curso</source>
        <translation>Local alphabetic variable that receives the current path</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si ha actualizado</source>
        <translation>Local boolean variable that receives whether it has been updated</translation>
    </message>
    <message>
        <source>Identificador de variable local numérica de retorno de tamaño</source>
        <translation>Local numeric variable that receives the size</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de si es de sólo lectura</source>
        <translation>Local boolean variable that receives whether it is read only</translation>
    </message>
    <message>
        <source>Identificador de variable local booleana de retorno de validación</source>
        <translation>Local boolean variable that receives the validation</translation>
    </message>
    <message>
        <source>Identificador de acción</source>
        <translation>Action identifier</translation>
    </message>
    <message>
        <source>Identificador de búsqueda</source>
        <translation>Search identifier</translation>
    </message>
    <message>
        <source>Identificador de cola</source>
        <translation>Queue identifier</translation>
    </message>
    <message>
        <source>Identificador de dispositivo serie</source>
        <translation>Serial device identifier</translation>
    </message>
    <message>
        <source>Identificador de formulario</source>
        <translation>Form identifier</translation>
    </message>
    <message>
        <source>Identificador de impresora lógica</source>
        <translation>Logical printer identifier</translation>
    </message>
    <message>
        <source>Identificador de índice complejo</source>
        <translation>Complex index identifier</translation>
    </message>
    <message>
        <source>Identificador de informe</source>
        <translation>Report identifier</translation>
    </message>
    <message>
        <source>Identificador de localizador</source>
        <translation>Locator identifier</translation>
    </message>
    <message>
        <source>Identificador de proceso</source>
        <translation>Process identifier</translation>
    </message>
    <message>
        <source>Identificador de protocolo TCP</source>
        <translation>TCP protocol identifier</translation>
    </message>
    <message>
        <source>Identificador de protocolo UDP</source>
        <translation>UDP protocol identifier</translation>
    </message>
    <message>
        <source>Identificador de rejilla</source>
        <translation>Grid identifier</translation>
    </message>
    <message>
        <source>Identificador de tabla</source>
        <translation>Table identifier</translation>
    </message>
    <message>
        <source>Identificador de tubo de ficha</source>
        <translation>Record pipe identifier</translation>
    </message>
    <message>
        <source>Identificador de tubo de lista</source>
        <translation>List pipe identifier</translation>
    </message>
    <message>
        <source>Identificador de variable global</source>
        <translation>Global variable identifier</translation>
    </message>
    <message>
        <source>Identificador de objeto</source>
        <translation>Object identifier</translation>
    </message>
    <message>
        <source>Identificador de control</source>
        <translation>Control identifier</translation>
    </message>
    <message>
        <source>Path scrip file</source>
        <translation>Path of the script file</translation>
    </message>
    <message>
        <source>Codificación</source>
        <translation>Encoding</translation>
    </message>
    <message>
        <source>Comentario</source>
        <translation>Comment</translation>
    </message>
    <message>
        <source>Driver</source>
        <translation>Driver</translation>
    </message>
    <message>
        <source>Manejador de base de datos</source>
        <translation>Database handle</translation>
    </message>
    <message>
        <source>Identificador de cesta</source>
        <translation>Basket identifier</translation>
    </message>
    <message>
        <source>Manejador de ficha</source>
        <translation>Record handle</translation>
    </message>
    <message>
        <source>Manejador de fichero</source>
        <translation>File handle</translation>
    </message>
    <message>
        <source>Manejador de intérprete</source>
        <translation>Interpreter handle</translation>
    </message>
    <message>
        <source>Manejador de objeto</source>
        <translation>Object handle</translation>
    </message>
    <message>
        <source>Nombre de fuente</source>
        <translation>Font name</translation>
    </message>
    <message>
        <source>Nombre de paleta</source>
        <translation>Palette name</translation>
    </message>
    <message>
        <source>Esperar respuesta</source>
        <translation>Wait for the answer</translation>
    </message>
    <message>
        <source>Fichas a procesar</source>
        <translation>Records to process</translation>
    </message>
    <message>
        <source>Icono</source>
        <translation>Icon</translation>
    </message>
    <message>
        <source>Modo de apertura</source>
        <translation>Open mode</translation>
    </message>
    <message>
        <source>Modo de ejecución</source>
        <translation>Execution mode</translation>
    </message>
    <message>
        <source>Modo de lanzar la aplicación</source>
        <translation>Mode of launching the application</translation>
    </message>
    <message>
        <source>Orden</source>
        <translation>Order</translation>
    </message>
    <message>
        <source>Orden de los bytes</source>
        <translation>Byte order</translation>
    </message>
    <message>
        <source>Recursivo</source>
        <translation>Recursive</translation>
    </message>
    <message>
        <source>Senda completa</source>
        <translation>Whole path</translation>
    </message>
    <message>
        <source>Tipo</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Tipo de carpetas</source>
        <translation>Folder type</translation>
    </message>
    <message>
        <source>Tipo de fichero</source>
        <translation>File type</translation>
    </message>
    <message>
        <source>Origen de definición informe</source>
        <translation>Origin of the report definition</translation>
    </message>
    <message>
        <source>Origen de definición plantilla de texto</source>
        <translation>Origin of the text template definition</translation>
    </message>
    <message>
        <source>Impresora por defecto</source>
        <translation>Default printer</translation>
    </message>
    <message>
        <source>Dock features</source>
        <translation>Dock features</translation>
    </message>
    <message>
        <source>Fórmula de asunto</source>
        <translation>Subject formula</translation>
    </message>
    <message>
        <source>Fórmula de copia oculta</source>
        <translation>Blind copy formula</translation>
    </message>
    <message>
        <source>Fórmula de byte</source>
        <translation>Byte formula</translation>
    </message>
    <message>
        <source>Fórmula de copia</source>
        <translation>Copy formula</translation>
    </message>
    <message>
        <source>Fórmula de cadena</source>
        <translation>String formula</translation>
    </message>
    <message>
        <source>Fórmula de campo de resolución</source>
        <translation>Resolution field formula</translation>
    </message>
    <message>
        <source>Fórmula de carácter de marca</source>
        <translation>Mark character formula</translation>
    </message>
    <message>
        <source>Fórmula de clave raíz</source>
        <translation>Root key formula</translation>
    </message>
    <message>
        <source>Fórmula de comando</source>
        <translation>Command formula</translation>
    </message>
    <message>
        <source>Fórmula de comando SQL</source>
        <translation>SQL command formula</translation>
    </message>
    <message>
        <source>Fórmula de condición</source>
        <translation>Condition formula</translation>
    </message>
    <message>
        <source>Fórmula de condición de modo sólo avanzar</source>
        <translation>Condition formula of forward-only mode</translation>
    </message>
    <message>
        <source>Fórmula de contraseña</source>
        <translation>Password formula</translation>
    </message>
    <message>
        <source>Fórmula de cuerpo de mensaje</source>
        <translation>Message body formula</translation>
    </message>
    <message>
        <source>Fórmula de DSN, cadena de conexión ODBC o nombre de base de datos</source>
        <translation>Formula of DSN, ODBC connection string or database name</translation>
    </message>
    <message>
        <source>Fórmula de dato</source>
        <translation>Data formula</translation>
    </message>
    <message>
        <source>Definición informe</source>
        <translation>Report definition</translation>
    </message>
    <message>
        <source>Definición plantilla de texto</source>
        <translation>Text template definition</translation>
    </message>
    <message>
        <source>Fórmula de descripción</source>
        <translation>Description formula</translation>
    </message>
    <message>
        <source>Fórmula de destinatario</source>
        <translation>Recipient formula</translation>
    </message>
    <message>
        <source>Fórmula de dominio o IP del servidor</source>
        <translation>Formula of the server&apos;s domain or IP</translation>
    </message>
    <message>
        <source>Fórmula de entrada</source>
        <translation>Input formula</translation>
    </message>
    <message>
        <source>Fórmula de expresión regular</source>
        <translation>Regular expression formula</translation>
    </message>
    <message>
        <source>Fórmula de fecha</source>
        <translation>Date formula</translation>
    </message>
    <message>
        <source>Fórmula de filtro</source>
        <translation>Filter formula</translation>
    </message>
    <message>
        <source>Fórmula de filtro de archivos</source>
        <translation>File filter formula</translation>
    </message>
    <message>
        <source>Fórmula de hora</source>
        <translation>Time formula</translation>
    </message>
    <message>
        <source>Fórmula de mensaje</source>
        <translation>Message formula</translation>
    </message>
    <message>
        <source>Fórmula de nivel</source>
        <translation>Level formula</translation>
    </message>
    <message>
        <source>Fórmula de nombre de columna</source>
        <translation>Column name formula</translation>
    </message>
    <message>
        <source>Fórmula de nombre de propiedad</source>
        <translation>Property name formula</translation>
    </message>
    <message>
        <source>Fórmula de número</source>
        <translation>Number formula</translation>
    </message>
    <message>
        <source>Fórmula de número de bytes</source>
        <translation>Formula of the number of bytes</translation>
    </message>
    <message>
        <source>Fórmula de número de campo</source>
        <translation>Field number formula</translation>
    </message>
    <message>
        <source>Fórmula de número de columna</source>
        <translation>Column number formula</translation>
    </message>
    <message>
        <source>Fórmula de opciones de conexión</source>
        <translation>Connection options formula</translation>
    </message>
    <message>
        <source>Fórmula de parámetros</source>
        <translation>Parameters formula</translation>
    </message>
    <message>
        <source>Parámetros en formato id1:valor1|id2:valor2...</source>
        <translation>Parameters in the form id1:value1|id2:value2...</translation>
    </message>
    <message>
        <source>Fórmula de permisos del grupo</source>
        <translation>Formula of the group&apos;s permissions</translation>
    </message>
    <message>
        <source>Fórmula de permisos de otros</source>
        <translation>Formula of the others&apos; permissions</translation>
    </message>
    <message>
        <source>Fórmula de permisos del propietario</source>
        <translation>Formula of the owner&apos;s permissions</translation>
    </message>
    <message>
        <source>Fórmula de permisos del usuario</source>
        <translation>Formula of the user&apos;s permissions</translation>
    </message>
    <message>
        <source>Fórmula de porcentaje realizado del proceso</source>
        <translation>Formula of the percentage done of the process</translation>
    </message>
    <message>
        <source>Fórmula de posición</source>
        <translation>Position formula</translation>
    </message>
    <message>
        <source>Fórmula de puerto</source>
        <translation>Port formula</translation>
    </message>
    <message>
        <source>Fórmula de puerto del servidor</source>
        <translation>Server port formula</translation>
    </message>
    <message>
        <source>Fórmula de remitente</source>
        <translation>Sender formula</translation>
    </message>
    <message>
        <source>Fórmula de resolución</source>
        <translation>Resolution formula</translation>
    </message>
    <message>
        <source>Fórmula de código de retorno de la aplicación</source>
        <translation>Formula of the application&apos;s return code</translation>
    </message>
    <message>
        <source>Fórmula de senda</source>
        <translation>Path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda de destino</source>
        <translation>Target path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda de origen</source>
        <translation>Source path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda por defecto</source>
        <translation>Default path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda de sección</source>
        <translation>Section path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda ZRL</source>
        <translation>ZRL path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda ZRL de destino</source>
        <translation>Target ZRL path formula</translation>
    </message>
    <message>
        <source>Fórmula de senda ZRL de origen</source>
        <translation>Source ZRL path formula</translation>
    </message>
    <message>
        <source>Fórmula de tamaño</source>
        <translation>Size formula</translation>
    </message>
    <message>
        <source>Fórmula de texto</source>
        <translation>Text formula</translation>
    </message>
    <message>
        <source>Fórmula de texto del script</source>
        <translation>Script text formula</translation>
    </message>
    <message>
        <source>Fórmula de tiempo de espera en milisegundos</source>
        <translation>Formula of the time to wait, in milliseconds</translation>
    </message>
    <message>
        <source>Fórmula de tiempo de espera en segundos</source>
        <translation>Formula of the time to wait, in seconds</translation>
    </message>
    <message>
        <source>Fórmula de título (opcional)</source>
        <translation>Title formula (optional)</translation>
    </message>
    <message>
        <source>Fórmula de entero de 16 bits sin signo</source>
        <translation>Formula of an unsigned 16-bit integer</translation>
    </message>
    <message>
        <source>Fórmula de entero de 32 bits sin signo</source>
        <translation>Formula of an unsigned 32-bit integer</translation>
    </message>
    <message>
        <source>Fórmula de entero de 64 bits sin signo</source>
        <translation>Formula of an unsigned 64-bit integer</translation>
    </message>
    <message>
        <source>Fórmula de URL</source>
        <translation>URL formula</translation>
    </message>
    <message>
        <source>Fórmula de usuario</source>
        <translation>User formula</translation>
    </message>
    <message>
        <source>Fórmula de valor de incremento</source>
        <translation>Increment formula</translation>
    </message>
    <message>
        <source>Fórmula de valor inicial</source>
        <translation>Initial value formula</translation>
    </message>
    <message>
        <source>Fórmula de valor de propiedad</source>
        <translation>Property value formula</translation>
    </message>
    <message>
        <source>Texto de hoja de estilo CSS</source>
        <translation>CSS style sheet text</translation>
    </message>
    <message>
        <source>Fórmulas de los parámetros</source>
        <translation>Parameter formulas</translation>
    </message>
    <message>
        <source>Libre</source>
        <translation>Free</translation>
    </message>
    <message>
        <source>APIZIN: Get nombre de campo por identificador (Obsoleto)</source>
        <translation>APIZIN: Get field name by identifier (Obsolete)</translation>
    </message>
    <message>
        <source>APIZIN: Get nombre de campo por número (Obsoleto)</source>
        <translation>APIZIN: Get field name by number (Obsolete)</translation>
    </message>
    <message>
        <source>APIZIN: Get campo por número (Obsoleto)</source>
        <translation>APIZIN: Get field by number (Obsolete)</translation>
    </message>
    <message>
        <source>APIZIN: Get numero de campo por identificador (Obsoleto)</source>
        <translation>APIZIN: Get field number by identifier (Obsolete)</translation>
    </message>
    <message>
        <source>APIZIN: Get número de campos (Obsoleto)</source>
        <translation>APIZIN: Get number of fields (Obsolete)</translation>
    </message>
    <message>
        <source>APIZIN: Set campo por número (Obsoleto)</source>
        <translation>APIZIN: Set field by number (Obsolete)</translation>
    </message>
    <message>
        <source>Array: Set ítem</source>
        <translation>Array: Set item</translation>
    </message>
    <message>
        <source>Array: Insertar ítem</source>
        <translation>Array: Insert item</translation>
    </message>
    <message>
        <source>Array: Ordenar</source>
        <translation>Array: Sort</translation>
    </message>
    <message>
        <source>Array: Eliminar ítem</source>
        <translation>Array: Delete item</translation>
    </message>
    <message>
        <source>Array: Eliminar todos los ítems</source>
        <translation>Array: Delete all items</translation>
    </message>
    <message>
        <source>Array: Get número de ítems</source>
        <translation>Array: Get number of items</translation>
    </message>
    <message>
        <source>BD: Conectar</source>
        <translation>DB: Connect</translation>
    </message>
    <message>
        <source>BD: Finalizar recorrer lista sin procesar más filas</source>
        <translation>DB: End the walk over the list without processing more rows</translation>
    </message>
    <message>
        <source>BD: Get columna por nombre</source>
        <translation>DB: Get column by name</translation>
    </message>
    <message>
        <source>BD: Get columna por número</source>
        <translation>DB: Get column by number</translation>
    </message>
    <message>
        <source>BD: Get nombre de columna por número</source>
        <translation>DB: Get column name by number</translation>
    </message>
    <message>
        <source>BD: Get número de columnas</source>
        <translation>DB: Get number of columns</translation>
    </message>
    <message>
        <source>BD: Recorrer lista</source>
        <translation>DB: Walk the list</translation>
    </message>
    <message>
        <source>BD: Crear manejador</source>
        <translation>DB: Create handle</translation>
    </message>
    <message>
        <source>BD: SQL</source>
        <translation>DB: SQL</translation>
    </message>
    <message>
        <source>For</source>
        <translation>For</translation>
    </message>
    <message>
        <source>Rem</source>
        <translation>Rem</translation>
    </message>
    <message>
        <source>If</source>
        <translation>If</translation>
    </message>
    <message>
        <source>Else</source>
        <translation>Else</translation>
    </message>
    <message>
        <source>Else if</source>
        <translation>Else if</translation>
    </message>
    <message>
        <source>Mensaje</source>
        <translation>Message</translation>
    </message>
    <message>
        <source>Modificar variable global</source>
        <translation>Modify global variable</translation>
    </message>
    <message>
        <source>Pedir dato</source>
        <translation>Ask for data</translation>
    </message>
    <message>
        <source>Recorrer buffer</source>
        <translation>Walk the buffer</translation>
    </message>
    <message>
        <source>Set</source>
        <translation>Set</translation>
    </message>
    <message>
        <source>Regenerar índices de todas las tablas</source>
        <translation>Rebuild the indexes of all tables</translation>
    </message>
    <message>
        <source>Regenerar area de datos de la tabla</source>
        <translation>Rebuild the data area of the table</translation>
    </message>
    <message>
        <source>Regenerar índices de la tabla</source>
        <translation>Rebuild the indexes of the table</translation>
    </message>
    <message>
        <source>Cesta: Añadir ficha</source>
        <translation>Basket: Add record</translation>
    </message>
    <message>
        <source>Cesta: Añadir lista</source>
        <translation>Basket: Add list</translation>
    </message>
    <message>
        <source>Cesta: Crear cesta local</source>
        <translation>Basket: Create local basket</translation>
    </message>
    <message>
        <source>Cesta: ¿Existe la ficha?</source>
        <translation>Basket: Does the record exist?</translation>
    </message>
    <message>
        <source>Cesta: Limpiar</source>
        <translation>Basket: Clear</translation>
    </message>
    <message>
        <source>Cesta: Procesar</source>
        <translation>Basket: Process</translation>
    </message>
    <message>
        <source>Cesta: Quitar ficha</source>
        <translation>Basket: Remove record</translation>
    </message>
    <message>
        <source>Cesta: Quitar lista</source>
        <translation>Basket: Remove list</translation>
    </message>
    <message>
        <source>Cesta: Cruzar con la lista</source>
        <translation>Basket: Intersect with the list</translation>
    </message>
    <message>
        <source>Configuración: Eliminar clave</source>
        <translation>Settings: Delete key</translation>
    </message>
    <message>
        <source>Configuración: Get número</source>
        <translation>Settings: Get number</translation>
    </message>
    <message>
        <source>Configuración: Get texto</source>
        <translation>Settings: Get text</translation>
    </message>
    <message>
        <source>Configuración: Set número</source>
        <translation>Settings: Set number</translation>
    </message>
    <message>
        <source>Configuración: Set texto</source>
        <translation>Settings: Set text</translation>
    </message>
    <message>
        <source>Correo: Adjuntar fichero</source>
        <translation>Mail: Attach file</translation>
    </message>
    <message>
        <source>Correo: Eliminar fichero adjunto</source>
        <translation>Mail: Delete attached file</translation>
    </message>
    <message>
        <source>Correo: Enviar</source>
        <translation>Mail: Send</translation>
    </message>
    <message>
        <source>Correo: Get asunto</source>
        <translation>Mail: Get subject</translation>
    </message>
    <message>
        <source>Correo: Get copia oculta</source>
        <translation>Mail: Get blind copy</translation>
    </message>
    <message>
        <source>Correo: Get copia</source>
        <translation>Mail: Get copy</translation>
    </message>
    <message>
        <source>Correo: Get cuerpo</source>
        <translation>Mail: Get body</translation>
    </message>
    <message>
        <source>Correo: Get destinatario</source>
        <translation>Mail: Get recipient</translation>
    </message>
    <message>
        <source>Correo: Get fecha y hora</source>
        <translation>Mail: Get date and time</translation>
    </message>
    <message>
        <source>Correo: Get número de ficheros adjuntos</source>
        <translation>Mail: Get number of attached files</translation>
    </message>
    <message>
        <source>Correo: Get remitente</source>
        <translation>Mail: Get sender</translation>
    </message>
    <message>
        <source>Correo: Guardar fichero adjunto</source>
        <translation>Mail: Save attached file</translation>
    </message>
    <message>
        <source>Correo: Iniciar conexión para enviar</source>
        <translation>Mail: Start connection for sending</translation>
    </message>
    <message>
        <source>Correo: Iniciar conexión para recibir</source>
        <translation>Mail: Start connection for receiving</translation>
    </message>
    <message>
        <source>Correo: Recibir un correo</source>
        <translation>Mail: Receive one mail</translation>
    </message>
    <message>
        <source>Correo: Set asunto</source>
        <translation>Mail: Set subject</translation>
    </message>
    <message>
        <source>Correo: Set copia oculta</source>
        <translation>Mail: Set blind copy</translation>
    </message>
    <message>
        <source>Correo: Set copia</source>
        <translation>Mail: Set copy</translation>
    </message>
    <message>
        <source>Correo: Set cuerpo</source>
        <translation>Mail: Set body</translation>
    </message>
    <message>
        <source>Correo: Set destinatario</source>
        <translation>Mail: Set recipient</translation>
    </message>
    <message>
        <source>Correo: Set fecha y hora</source>
        <translation>Mail: Set date and time</translation>
    </message>
    <message>
        <source>Correo: Set remitente</source>
        <translation>Mail: Set sender</translation>
    </message>
    <message>
        <source>Cerrar instancia</source>
        <translation>Close instance</translation>
    </message>
    <message>
        <source>Cerrar ventana</source>
        <translation>Close window</translation>
    </message>
    <message>
        <source>Alta de ficha</source>
        <translation>New record</translation>
    </message>
    <message>
        <source>Alta de ficha de maestro con formulario</source>
        <translation>New master record with a form</translation>
    </message>
    <message>
        <source>Comprobar fórmula dinámica</source>
        <translation>Check dynamic formula</translation>
    </message>
    <message>
        <source>¿Ya existe en el índice?</source>
        <translation>Does it already exist in the index?</translation>
    </message>
    <message>
        <source>¿Ya existe en los índices de clave única?</source>
        <translation>Does it already exist in the unique-key indexes?</translation>
    </message>
    <message>
        <source>Exportar binario</source>
        <translation>Export binary</translation>
    </message>
    <message>
        <source>Exportar dibujo</source>
        <translation>Export picture</translation>
    </message>
    <message>
        <source>Exportar texto</source>
        <translation>Export text</translation>
    </message>
    <message>
        <source>Get campo</source>
        <translation>Get field</translation>
    </message>
    <message>
        <source>¿Ha cambiado el campo?</source>
        <translation>Has the field changed?</translation>
    </message>
    <message>
        <source>¿Ha cambiado la ficha?</source>
        <translation>Has the record changed?</translation>
    </message>
    <message>
        <source>Importar binario</source>
        <translation>Import binary</translation>
    </message>
    <message>
        <source>Importar dibujo</source>
        <translation>Import picture</translation>
    </message>
    <message>
        <source>Importar texto</source>
        <translation>Import text</translation>
    </message>
    <message>
        <source>Leer ficha de maestro</source>
        <translation>Read master record</translation>
    </message>
    <message>
        <source>Limpiar campo objeto</source>
        <translation>Clear object field</translation>
    </message>
    <message>
        <source>Modificar campo</source>
        <translation>Modify field</translation>
    </message>
    <message>
        <source>Modificar ficha de maestro</source>
        <translation>Modify master record</translation>
    </message>
    <message>
        <source>Pedir formulario</source>
        <translation>Ask with a form</translation>
    </message>
    <message>
        <source>Crear copia de ficha en memoria</source>
        <translation>Create a copy of the record in memory</translation>
    </message>
    <message>
        <source>Crear nueva ficha en memoria</source>
        <translation>Create a new record in memory</translation>
    </message>
    <message>
        <source>Procesar ficha en memoria</source>
        <translation>Process a record in memory</translation>
    </message>
    <message>
        <source>Get atributos de dibujo</source>
        <translation>Get picture attributes</translation>
    </message>
    <message>
        <source>Editor de dibujos</source>
        <translation>Picture editor</translation>
    </message>
    <message>
        <source>Cambiar directorio por defecto</source>
        <translation>Change the default directory</translation>
    </message>
    <message>
        <source>Copiar fichero</source>
        <translation>Copy file</translation>
    </message>
    <message>
        <source>Crear directorio</source>
        <translation>Create directory</translation>
    </message>
    <message>
        <source>Eliminar directorio</source>
        <translation>Delete directory</translation>
    </message>
    <message>
        <source>Renombrar directorio</source>
        <translation>Rename directory</translation>
    </message>
    <message>
        <source>Eliminar fichero</source>
        <translation>Delete file</translation>
    </message>
    <message>
        <source>Renombrar fichero</source>
        <translation>Rename file</translation>
    </message>
    <message>
        <source>¿Existe el fichero?</source>
        <translation>Does the file exist?</translation>
    </message>
    <message>
        <source>Fichero: Abrir</source>
        <translation>File: Open</translation>
    </message>
    <message>
        <source>Fichero: Grabar línea</source>
        <translation>File: Write line</translation>
    </message>
    <message>
        <source>Fichero: Leer línea</source>
        <translation>File: Read line</translation>
    </message>
    <message>
        <source>Get atributos de fichero</source>
        <translation>Get file attributes</translation>
    </message>
    <message>
        <source>Get permisos de fichero</source>
        <translation>Get file permissions</translation>
    </message>
    <message>
        <source>Set permisos de fichero</source>
        <translation>Set file permissions</translation>
    </message>
    <message>
        <source>Get accesibilidad de fichero</source>
        <translation>Get file accessibility</translation>
    </message>
    <message>
        <source>Get propiedades de fichero</source>
        <translation>Get file properties</translation>
    </message>
    <message>
        <source>Recorrer directorio</source>
        <translation>Walk the directory</translation>
    </message>
    <message>
        <source>Ventana de selección de fichero</source>
        <translation>File selection window</translation>
    </message>
    <message>
        <source>Ventana de selección de directorio</source>
        <translation>Directory selection window</translation>
    </message>
    <message>
        <source>Get fichero de URL</source>
        <translation>Get file from URL</translation>
    </message>
    <message>
        <source>Internet: Conectar</source>
        <translation>Internet: Connect</translation>
    </message>
    <message>
        <source>Internet: Desconectar</source>
        <translation>Internet: Disconnect</translation>
    </message>
    <message>
        <source>Internet: Get estado de la conexión</source>
        <translation>Internet: Get connection state</translation>
    </message>
    <message>
        <source>Cortar lista</source>
        <translation>Cut list</translation>
    </message>
    <message>
        <source>Filtrar lista</source>
        <translation>Filter list</translation>
    </message>
    <message>
        <source>Invertir lista</source>
        <translation>Invert list</translation>
    </message>
    <message>
        <source>Multipartir lista</source>
        <translation>Split list into many</translation>
    </message>
    <message>
        <source>Ordenar lista</source>
        <translation>Sort list</translation>
    </message>
    <message>
        <source>Quitar ficha de la lista</source>
        <translation>Remove record from the list</translation>
    </message>
    <message>
        <source>Recorrer lista eliminando fichas</source>
        <translation>Walk the list deleting records</translation>
    </message>
    <message>
        <source>Recorrer lista eliminando fichas sin desactualizar</source>
        <translation>Walk the list deleting records without updating their masters</translation>
    </message>
    <message>
        <source>Recorrer lista lectura/escritura</source>
        <translation>Walk the list, read/write</translation>
    </message>
    <message>
        <source>Recorrer lista sólo lectura</source>
        <translation>Walk the list, read only</translation>
    </message>
    <message>
        <source>Imprimir informe</source>
        <translation>Print report</translation>
    </message>
    <message>
        <source>Eliminar ficha seleccionada</source>
        <translation>Delete selected record</translation>
    </message>
    <message>
        <source>Eliminar ficha seleccionada sin desactualizar</source>
        <translation>Delete selected record without updating its masters</translation>
    </message>
    <message>
        <source>Leer ficha seleccionada</source>
        <translation>Read selected record</translation>
    </message>
    <message>
        <source>Modificar ficha seleccionada</source>
        <translation>Modify selected record</translation>
    </message>
    <message>
        <source>Modificar ficha seleccionada con formulario</source>
        <translation>Modify selected record with a form</translation>
    </message>
    <message>
        <source>Seleccionar ficha de la lista</source>
        <translation>Select a record of the list</translation>
    </message>
    <message>
        <source>Seleccionar ficha por posición</source>
        <translation>Select a record by position</translation>
    </message>
    <message>
        <source>Búsqueda</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Cargar lista</source>
        <translation>Load list</translation>
    </message>
    <message>
        <source>Cargar maestros</source>
        <translation>Load masters</translation>
    </message>
    <message>
        <source>Cargar plurales</source>
        <translation>Load plurals</translation>
    </message>
    <message>
        <source>Localizador</source>
        <translation>Locator</translation>
    </message>
    <message>
        <source>Deshacer transacción</source>
        <translation>Undo transaction</translation>
    </message>
    <message>
        <source>Ejecutar proceso</source>
        <translation>Run process</translation>
    </message>
    <message>
        <source>Esperar</source>
        <translation>Wait</translation>
    </message>
    <message>
        <source>Finalizar proceso</source>
        <translation>End process</translation>
    </message>
    <message>
        <source>Formulario con subproceso</source>
        <translation>Form with subprocess</translation>
    </message>
    <message>
        <source>Punto de aborto</source>
        <translation>Abort point</translation>
    </message>
    <message>
        <source>Cambiar porcentaje realizado del proceso</source>
        <translation>Change the percentage done of the process</translation>
    </message>
    <message>
        <source>Titular transacción</source>
        <translation>Name the transaction</translation>
    </message>
    <message>
        <source>Forzar transacción</source>
        <translation>Force transaction</translation>
    </message>
    <message>
        <source>Protocolo TCP: Ejecutar funcion cliente</source>
        <translation>TCP protocol: Run client function</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar buffer</source>
        <translation>TCP protocol: Send buffer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar fichero</source>
        <translation>TCP protocol: Send file</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar línea</source>
        <translation>TCP protocol: Send line</translation>
    </message>
    <message>
        <source>Protocolo TCP: Iniciar servicio</source>
        <translation>TCP protocol: Start service</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir buffer</source>
        <translation>TCP protocol: Receive buffer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir fichero</source>
        <translation>TCP protocol: Receive file</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir hasta un carácter</source>
        <translation>TCP protocol: Receive up to a character</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir línea</source>
        <translation>TCP protocol: Receive line</translation>
    </message>
    <message>
        <source>Protocolo TCP: ¿Está iniciado el servicio?</source>
        <translation>TCP protocol: Is the service started?</translation>
    </message>
    <message>
        <source>Protocolo TCP: Terminar servicio</source>
        <translation>TCP protocol: End service</translation>
    </message>
    <message>
        <source>Protocolo UDP: Enviar datagrama</source>
        <translation>UDP protocol: Send datagram</translation>
    </message>
    <message>
        <source>Protocolo UDP: Iniciar servicio</source>
        <translation>UDP protocol: Start service</translation>
    </message>
    <message>
        <source>Protocolo UDP: ¿Está iniciado el servicio?</source>
        <translation>UDP protocol: Is the service started?</translation>
    </message>
    <message>
        <source>Protocolo UDP: Terminar servicio</source>
        <translation>UDP protocol: End service</translation>
    </message>
    <message>
        <source>Añadir ficha a la salida</source>
        <translation>Add record to the output</translation>
    </message>
    <message>
        <source>Añadir lista a la salida</source>
        <translation>Add list to the output</translation>
    </message>
    <message>
        <source>Set dato de retorno del proceso</source>
        <translation>Set the return value of the process</translation>
    </message>
    <message>
        <source>Set retorno proceso = NO</source>
        <translation>Set the return of the process = NO</translation>
    </message>
    <message>
        <source>SDZ: Conectar</source>
        <translation>SDZ: Connect</translation>
    </message>
    <message>
        <source>SDZ: Actualizar fichero en local</source>
        <translation>SDZ: Update local file</translation>
    </message>
    <message>
        <source>SDZ: Eliminar fichero</source>
        <translation>SDZ: Delete file</translation>
    </message>
    <message>
        <source>SDZ: Exportar fichero</source>
        <translation>SDZ: Export file</translation>
    </message>
    <message>
        <source>SDZ: Importar fichero</source>
        <translation>SDZ: Import file</translation>
    </message>
    <message>
        <source>SDZ: Renombrar fichero</source>
        <translation>SDZ: Rename file</translation>
    </message>
    <message>
        <source>SDZ: Get atributos de fichero</source>
        <translation>SDZ: Get file attributes</translation>
    </message>
    <message>
        <source>Reducir nivel de privilegio del usuario</source>
        <translation>Lower the user&apos;s privilege level</translation>
    </message>
    <message>
        <source>Ejecutar comando del sistema</source>
        <translation>Run system command</translation>
    </message>
    <message>
        <source>Ejecutar documento</source>
        <translation>Run document</translation>
    </message>
    <message>
        <source>Emitir sonido</source>
        <translation>Beep</translation>
    </message>
    <message>
        <source>Get estado de la memoria</source>
        <translation>Get memory state</translation>
    </message>
    <message>
        <source>Lanzar aplicación</source>
        <translation>Launch application</translation>
    </message>
    <message>
        <source>Reproducir sonido</source>
        <translation>Play sound</translation>
    </message>
    <message>
        <source>Set fecha y hora del sistema</source>
        <translation>Set the system&apos;s date and time</translation>
    </message>
    <message>
        <source>Tubo de ficha</source>
        <translation>Record pipe</translation>
    </message>
    <message>
        <source>Tubo de lista</source>
        <translation>List pipe</translation>
    </message>
    <message>
        <source>Tubo de lista inducido</source>
        <translation>Induced list pipe</translation>
    </message>
    <message>
        <source>Script: Crear interprete (Obsoleto)</source>
        <translation>Script: Create interpreter (Obsolete)</translation>
    </message>
    <message>
        <source>Script: Set propiedad (Obsoleto)</source>
        <translation>Script: Set property (Obsolete)</translation>
    </message>
    <message>
        <source>Script: Evaluar interprete (Obsoleto)</source>
        <translation>Script: Evaluate interpreter (Obsolete)</translation>
    </message>
    <message>
        <source>Interfaz: Mostrar</source>
        <translation>Interface: Show</translation>
    </message>
    <message>
        <source>Interfaz: Ocultar</source>
        <translation>Interface: Hide</translation>
    </message>
    <message>
        <source>Interfaz: Habilitar</source>
        <translation>Interface: Enable</translation>
    </message>
    <message>
        <source>Interfaz: Deshabilitar</source>
        <translation>Interface: Disable</translation>
    </message>
    <message>
        <source>Interfaz: Establecer foco</source>
        <translation>Interface: Set focus</translation>
    </message>
    <message>
        <source>Interfaz: Establecer paleta</source>
        <translation>Interface: Set palette</translation>
    </message>
    <message>
        <source>Interfaz: Establecer fuente</source>
        <translation>Interface: Set font</translation>
    </message>
    <message>
        <source>Interfaz: Quitar foco</source>
        <translation>Interface: Remove focus</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está habilitado?</source>
        <translation>Interface: Is it enabled?</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está visible?</source>
        <translation>Interface: Is it visible?</translation>
    </message>
    <message>
        <source>Interfaz: ¿Tiene foco?</source>
        <translation>Interface: Does it have the focus?</translation>
    </message>
    <message>
        <source>Interfaz: Recalcular</source>
        <translation>Interface: Recalculate</translation>
    </message>
    <message>
        <source>Interfaz: Procesar</source>
        <translation>Interface: Process</translation>
    </message>
    <message>
        <source>Interfaz: Aceptar</source>
        <translation>Interface: Accept</translation>
    </message>
    <message>
        <source>Interfaz: Cancelar</source>
        <translation>Interface: Cancel</translation>
    </message>
    <message>
        <source>Interfaz: Activar subcontrol del contenedor de formularios</source>
        <translation>Interface: Activate subcontrol of the control that holds forms</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está activo el subcontrol del contenedor de formularios?</source>
        <translation>Interface: Is the subcontrol of the control that holds forms active?</translation>
    </message>
    <message>
        <source>Crear manejador de objeto</source>
        <translation>Create object handle</translation>
    </message>
    <message>
        <source>Disparar objeto</source>
        <translation>Trigger object</translation>
    </message>
    <message>
        <source>Get variable local de objeto</source>
        <translation>Get local variable of the object</translation>
    </message>
    <message>
        <source>Set variable local de objeto</source>
        <translation>Set local variable of the object</translation>
    </message>
    <message>
        <source>Añadir ficha al objeto</source>
        <translation>Add record to the object</translation>
    </message>
    <message>
        <source>Añadir lista al objeto</source>
        <translation>Add list to the object</translation>
    </message>
    <message>
        <source>Cesta: Enviar mensaje</source>
        <translation>Basket: Send message</translation>
    </message>
    <message>
        <source>Puerto serie: Configurar dispositivo</source>
        <translation>Serial port: Configure device</translation>
    </message>
    <message>
        <source>Puerto serie: Abrir</source>
        <translation>Serial port: Open</translation>
    </message>
    <message>
        <source>Puerto serie: Enviar</source>
        <translation>Serial port: Send</translation>
    </message>
    <message>
        <source>Puerto serie: Recibir</source>
        <translation>Serial port: Receive</translation>
    </message>
    <message>
        <source>Puerto serie: Cerrar</source>
        <translation>Serial port: Close</translation>
    </message>
    <message>
        <source>Interfaz: Establecer hoja de estilo CSS</source>
        <translation>Interface: Set CSS style sheet</translation>
    </message>
    <message>
        <source>Pregunta</source>
        <translation>Ask</translation>
    </message>
    <message>
        <source>Interfaz: Formulario de alta</source>
        <translation>Interface: New record form</translation>
    </message>
    <message>
        <source>Interfaz: Formulario de baja</source>
        <translation>Interface: Deletion form</translation>
    </message>
    <message>
        <source>Interfaz: Formulario de modificación</source>
        <translation>Interface: Modification form</translation>
    </message>
    <message>
        <source>Añadir ficha a la lista</source>
        <translation>Add record to the list</translation>
    </message>
    <message>
        <source>Interfaz: Obtener la multi-selección</source>
        <translation>Interface: Get the multiple selection</translation>
    </message>
    <message>
        <source>Interfaz: Limpiar la multi-selección</source>
        <translation>Interface: Clear the multiple selection</translation>
    </message>
    <message>
        <source>Interfaz: Añadir ficha a la multi-selección</source>
        <translation>Interface: Add record to the multiple selection</translation>
    </message>
    <message>
        <source>Interfaz: Quitar ficha de la multi-selección</source>
        <translation>Interface: Remove record from the multiple selection</translation>
    </message>
    <message>
        <source>Protocolo TCP: Terminar todos los servicios</source>
        <translation>TCP protocol: End all services</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar byte</source>
        <translation>TCP protocol: Send byte</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir byte</source>
        <translation>TCP protocol: Receive byte</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar entero de 16 bits</source>
        <translation>TCP protocol: Send 16-bit integer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir entero de 16 bits</source>
        <translation>TCP protocol: Receive 16-bit integer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar entero de 32 bits</source>
        <translation>TCP protocol: Send 32-bit integer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir entero de 32 bits</source>
        <translation>TCP protocol: Receive 32-bit integer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Enviar entero de 64 bits</source>
        <translation>TCP protocol: Send 64-bit integer</translation>
    </message>
    <message>
        <source>Protocolo TCP: Recibir entero de 64 bits</source>
        <translation>TCP protocol: Receive 64-bit integer</translation>
    </message>
    <message>
        <source>Salir de la aplicación</source>
        <translation>Exit the application</translation>
    </message>
    <message>
        <source>Interfaz: Ejecutar manejador de evento</source>
        <translation>Interface: Run event handler</translation>
    </message>
    <message>
        <source>Cesta: Añadir a la lista en curso</source>
        <translation>Basket: Add to the current list</translation>
    </message>
    <message>
        <source>Cesta: Quitar de la lista en curso</source>
        <translation>Basket: Remove from the current list</translation>
    </message>
    <message>
        <source>Cesta: Cruzar la lista en curso</source>
        <translation>Basket: Intersect the current list</translation>
    </message>
    <message>
        <source>Interfaz: Ejecutar acción</source>
        <translation>Interface: Run action</translation>
    </message>
    <message>
        <source>Interfaz: Habilitar acción</source>
        <translation>Interface: Enable action</translation>
    </message>
    <message>
        <source>Interfaz: Deshabilitar acción</source>
        <translation>Interface: Disable action</translation>
    </message>
    <message>
        <source>Interfaz: Mostrar acción</source>
        <translation>Interface: Show action</translation>
    </message>
    <message>
        <source>Interfaz: Ocultar acción</source>
        <translation>Interface: Hide action</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está habilitada la acción?</source>
        <translation>Interface: Is the action enabled?</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está visible la acción?</source>
        <translation>Interface: Is the action visible?</translation>
    </message>
    <message>
        <source>Interfaz: Cambiar la vista del alternador</source>
        <translation>Interface: Change the view of the alternator</translation>
    </message>
    <message>
        <source>Interfaz: Habilitar el subcontrol del contenedor de formularios</source>
        <translation>Interface: Enable the subcontrol of the control that holds forms</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está habilitado el subcontrol del contenedor de formularios?</source>
        <translation>Interface: Is the subcontrol of the control that holds forms enabled?</translation>
    </message>
    <message>
        <source>Interfaz: Guardar la ficha en alta o modificación</source>
        <translation>Interface: Save the record that is being added or modified</translation>
    </message>
    <message>
        <source>Interfaz: Obtener la ficha en edición de la rejilla</source>
        <translation>Interface: Get the record that is being edited in the grid</translation>
    </message>
    <message>
        <source>Exportar informe a fichero</source>
        <translation>Export report to file</translation>
    </message>
    <message>
        <source>SDZ: Recorrer carpetas del servidor</source>
        <translation>SDZ: Walk the folders of the server</translation>
    </message>
    <message>
        <source>SDZ: Recorrer directorio del servidor</source>
        <translation>SDZ: Walk the directory of the server</translation>
    </message>
    <message>
        <source>Interfaz: ¿Es visible el dock?</source>
        <translation>Interface: Is the dock visible?</translation>
    </message>
    <message>
        <source>Interfaz: Mostrar el dock</source>
        <translation>Interface: Show the dock</translation>
    </message>
    <message>
        <source>Interfaz: Ocultar el dock</source>
        <translation>Interface: Hide the dock</translation>
    </message>
    <message>
        <source>Interfaz: ¿Está el dock flotando?</source>
        <translation>Interface: Is the dock floating?</translation>
    </message>
    <message>
        <source>Interfaz: Set dock flotante</source>
        <translation>Interface: Set dock floating</translation>
    </message>
    <message>
        <source>Interfaz: Set dock features</source>
        <translation>Interface: Set dock features</translation>
    </message>
    <message>
        <source>Interfaz: Establecer hoja de estilo CSS (filescript)</source>
        <translation>Interface: Set CSS style sheet (filescript)</translation>
    </message>
    <message>
        <source>Script: Evaluar interprete (filescript) (Obsoleto)</source>
        <translation>Script: Evaluate interpreter (filescript) (Obsolete)</translation>
    </message>
    <message>
        <source>Get ítem de variable local array de objeto</source>
        <translation>Get item of a local array variable of the object</translation>
    </message>
    <message>
        <source>Set ítem de variable local array de objeto</source>
        <translation>Set item of a local array variable of the object</translation>
    </message>
    <message>
        <source>Interfaz: Get variable local de vista de datos</source>
        <translation>Interface: Get local variable of the data view</translation>
    </message>
    <message>
        <source>Interfaz: Set variable local de vista de datos</source>
        <translation>Interface: Set local variable of the data view</translation>
    </message>
    <message>
        <source>Interfaz: Get ítem de variable local array de vista de datos</source>
        <translation>Interface: Get item of a local array variable of the data view</translation>
    </message>
    <message>
        <source>Interfaz: Set ítem de variable local array de vista de datos</source>
        <translation>Interface: Set item of a local array variable of the data view</translation>
    </message>
    <message>
        <source>Modificar campo solamente</source>
        <translation>Modify only the field</translation>
    </message>
    <message>
        <source>Calcular campos dependientes</source>
        <translation>Calculate dependent fields</translation>
    </message>
    <message>
        <source>Informe personalizable: Editar informe</source>
        <translation>Customisable report: Edit report</translation>
    </message>
    <message>
        <source>Informe personalizable: Imprimir informe</source>
        <translation>Customisable report: Print report</translation>
    </message>
    <message>
        <source>Informe personalizable: Exportar a fichero</source>
        <translation>Customisable report: Export to file</translation>
    </message>
    <message>
        <source>Informe personalizable: Previsualizar informe</source>
        <translation>Customisable report: Preview report</translation>
    </message>
    <message>
        <source>Informe personalizable: Exportar a fichero de texto</source>
        <translation>Customisable report: Export to text file</translation>
    </message>
    <message>
        <source>Cargar lista de índice complejo</source>
        <translation>Load list of a complex index</translation>
    </message>
    <message>
        <source>Debug Mensaje</source>
        <translation>Debug Message</translation>
    </message>
    <message>
        <source>Debug Assert</source>
        <translation>Debug Assert</translation>
    </message>
    <message>
        <source>Get información de la pantalla</source>
        <translation>Get screen information</translation>
    </message>
    <message>
        <source>Cambio de contraseña</source>
        <translation>Change password</translation>
    </message>
</context>
<context>
    <name>ZCMapCaja</name>
    <message>
        <source>Database</source>
        <translation>Database</translation>
    </message>
    <message>
        <source>Databases</source>
        <translation>Databases</translation>
    </message>
    <message>
        <source>Aplicacion</source>
        <translation>Application</translation>
    </message>
    <message>
        <source>Aplicaciones</source>
        <translation>Applications</translation>
    </message>
    <message>
        <source>Objetos añadidos</source>
        <translation>Added objects</translation>
    </message>
</context>
<context>
    <name>ZCMapEstibador</name>
    <message>
        <source>Se ha releído la caja: %1</source>
        <translation>The box has been read again: %1</translation>
    </message>
    <message>
        <source>

Los cambios sin guardar están en: %1</source>
        <translation>

The unsaved changes are in: %1</translation>
    </message>
    <message>
        <source>Lo está modificando: %1</source>
        <translation>It is being modified by: %1</translation>
    </message>
    <message>
        <source>No se ha podido bloquear el proyecto: %1 %2

%3</source>
        <translation>The project could not be locked: %1 %2

%3</translation>
    </message>
    <message>
        <source>No se ha podido cargar el proyecto: %1

%2</source>
        <translation>The project could not be loaded: %1

%2</translation>
    </message>
    <message>
        <source>Ya está cargado otro proyecto con el mismo identificador: %1</source>
        <translation>Another project with the same identifier is already loaded: %1</translation>
    </message>
    <message>
        <source>No se han podido cargar los proyectos heredados:

%1</source>
        <translation>The inherited projects could not be loaded:

%1</translation>
    </message>
    <message>
        <source>Abra también la solución en la que están, o márquela como compartida en sus propiedades: entonces se cargan siempre.</source>
        <translation>Open the solution that has them, too, or mark it as shared in its properties: then they are always loaded.</translation>
    </message>
    <message>
        <source>Tiene demasiados objetos o carpetas unos dentro de otros, o de una misma clase.</source>
        <translation>It has too many objects or folders inside one another, or of one class.</translation>
    </message>
    <message>
        <source>Otro programa ha guardado una versión más nueva de este proyecto.</source>
        <translation>Another program has saved a newer version of this project.</translation>
    </message>
    <message>
        <source>No se ha podido guardar el proyecto: %1

%2</source>
        <translation>The project could not be saved: %1

%2</translation>
    </message>
    <message>
        <source>Proyecto no modificado</source>
        <translation>Project not modified</translation>
    </message>
    <message>
        <source>No se ha podido crear la solución: %1</source>
        <translation>The solution could not be created: %1</translation>
    </message>
    <message>
        <source>No se ha podido modificar la solución: %1</source>
        <translation>The solution could not be modified: %1</translation>
    </message>
    <message>
        <source>No se ha podido eliminar la solución: %1</source>
        <translation>The solution could not be deleted: %1</translation>
    </message>
    <message>
        <source>No se ha podido eliminar el proyecto: %1</source>
        <translation>The project could not be deleted: %1</translation>
    </message>
    <message>
        <source>No se ha podido importar la solución: %1</source>
        <translation>The solution could not be imported: %1</translation>
    </message>
    <message>
        <source>No se ha podido añadir el fichero: %1</source>
        <translation>The file could not be added: %1</translation>
    </message>
    <message>
        <source>No se ha podido cargar el fichero: %1</source>
        <translation>The file could not be loaded: %1</translation>
    </message>
    <message>
        <source>Se ha perdido la conexión con el servidor. Vuelva a intentarlo.</source>
        <translation>The connection to the server was lost. Please try again.</translation>
    </message>
    <message>
        <source>Se ha cancelado.</source>
        <translation>It was cancelled.</translation>
    </message>
    <message>
        <source>Esa solución ya no existe, o no tiene permiso para verla.</source>
        <translation>That solution no longer exists, or you have no permission to see it.</translation>
    </message>
    <message>
        <source>No está en la solución, o no tiene permiso para verlo.</source>
        <translation>It is not in the solution, or you have no permission to see it.</translation>
    </message>
    <message>
        <source>Ya hay otro con ese nombre.</source>
        <translation>There is already another one with that name.</translation>
    </message>
    <message>
        <source>No existe.</source>
        <translation>It does not exist.</translation>
    </message>
    <message>
        <source>La sesión con el servidor ha terminado. Vuelva a conectarse.</source>
        <translation>The session with the server has ended. Please connect again.</translation>
    </message>
    <message>
        <source>No tiene permiso para hacerlo.</source>
        <translation>You have no permission to do this.</translation>
    </message>
    <message>
        <source>El servidor no lo ha aceptado.</source>
        <translation>The server has not accepted it.</translation>
    </message>
    <message>
        <source>Lo está modificando otra persona.</source>
        <translation>Somebody else is changing it.</translation>
    </message>
    <message>
        <source>No lo está editando. Elija antes Proyecto, Editar.</source>
        <translation>You are not editing it. Choose Project, Edit first.</translation>
    </message>
    <message>
        <source>El fichero está dañado o no se puede leer.</source>
        <translation>The file is damaged or cannot be read.</translation>
    </message>
    <message>
        <source>No se puede escribir en el disco. Compruebe que queda sitio y que tiene permiso.</source>
        <translation>The disk cannot be written. Check that there is room and that you have permission.</translation>
    </message>
    <message>
        <source>No hay conexión con el servidor.</source>
        <translation>There is no connection to the server.</translation>
    </message>
    <message>
        <source>Está instalada en el servidor, con sus datos.</source>
        <translation>It is installed on the server, with its data.</translation>
    </message>
    <message>
        <source>El servidor no puede guardar una solución con ese nombre.</source>
        <translation>The server cannot store a solution with that name.</translation>
    </message>
    <message>
        <source>Sigue nombrando %1, que ahora es %2.</source>
        <translation>It still names %1, which is now %2.</translation>
    </message>
    <message>
        <source>No se ha podido actualizar el proyecto: %1

%2</source>
        <translation>The project could not be updated: %1

%2</translation>
    </message>
    <message>
        <source>No se ha podido reponer el proyecto: %1

%2</source>
        <translation>The project could not be restored: %1

%2</translation>
    </message>
    <message>
        <source>No pertenece a ninguna solución.</source>
        <translation>It does not belong to any solution.</translation>
    </message>
    <message>
        <source>No se ha podido crear el paquete de instalación: %1</source>
        <translation>The installation package could not be created: %1</translation>
    </message>
    <message>
        <source>No se ha podido leer el paquete de instalación: %1

Está dañado, o no hay sitio para desempaquetarlo en %2.</source>
        <translation>The installation package could not be read: %1

It is damaged, or there is no room to unpack it in %2.</translation>
    </message>
    <message>
        <source>Hay alguien trabajando con ella. Cierre antes los programas que la usan.</source>
        <translation>Somebody is working with it. First close the programs that use it.</translation>
    </message>
    <message>
        <source>Lo está modificando usted (%1) en otra ventana o en otro ordenador.</source>
        <translation>You (%1) are changing it in another window or on another computer.</translation>
    </message>
    <message>
        <source>Hay un proceso en marcha en el servidor. Espere a que acabe.</source>
        <translation>A process is running on the server. Wait until it ends.</translation>
    </message>
    <message>
        <source>

Una parte de ellos va con lo que ha cambiado en %1, que sigue allí.</source>
        <translation>

A part of them belongs to what has changed in %1, which is still there.</translation>
    </message>
</context>
<context>
    <name>ZCMapInfoAction</name>
    <message>
        <source>.Genérico</source>
        <translation>.Generic</translation>
    </message>
</context>
<context>
    <name>ZCMapInfoCalculoInforme</name>
    <message>
        <source>.Inicio de informe</source>
        <translation>.Start of the report</translation>
    </message>
</context>
<context>
    <name>ZCMapInfoCampoFun</name>
    <message>
        <source>Máx. %1 caracteres</source>
        <translation>Max. %1 characters</translation>
    </message>
    <message>
        <source>%1 al %2</source>
        <translation>%1 to %2</translation>
    </message>
</context>
<context>
    <name>ZCMapInfoInforme</name>
    <message>
        <source>Por defecto</source>
        <translation>Default</translation>
    </message>
</context>
<context>
    <name>ZCMapInfoInstruccion</name>
    <message>
        <source>Ficha drop</source>
        <translation>Drop record</translation>
    </message>
    <message>
        <source>Trabaja con una lista, y aquí hay una sola ficha</source>
        <translation>Works on a list, and here is a single record</translation>
    </message>
    <message>
        <source>Trabaja con una ficha, y aquí hay una lista: póngalo dentro de «%1» o de otro comando que dé una</source>
        <translation>Works on a record, and here is a list: put it into «%1» or another command that gives one</translation>
    </message>
    <message>
        <source>Trabaja con una ficha, y aquí no hay ninguna</source>
        <translation>Works on a record, and here is none</translation>
    </message>
    <message>
        <source>Trabaja con una lista, y aquí no hay ninguna</source>
        <translation>Works on a list, and here is none</translation>
    </message>
    <message>
        <source>El proceso no entrega esto: elija su «Tabla destino» y su «Destino»</source>
        <translation>The process does not hand this over: choose its «Target table» and its «Target»</translation>
    </message>
    <message>
        <source>Va en los eventos de un formulario o de una lista</source>
        <translation>Belongs to the events of a form or a list</translation>
    </message>
    <message>
        <source>Va en las funciones de un protocolo TCP</source>
        <translation>Belongs to the functions of a TCP protocol</translation>
    </message>
    <message>
        <source>Va en los eventos de un formulario</source>
        <translation>Belongs to the events of a form</translation>
    </message>
    <message>
        <source>Aquí no impide nada, y el cambio se hace igual: póngalo en el trigger «Anterior»</source>
        <translation>Here it prevents nothing, and the change is made all the same: put it into the trigger «Before»</translation>
    </message>
</context>
<context>
    <name>ZCMapObjeto</name>
    <message>
        <source>Origen</source>
        <translation>Origin</translation>
    </message>
    <message>
        <source>Texto de estado</source>
        <translation>Status text</translation>
    </message>
    <message>
        <source>Texto de tooltip</source>
        <translation>Tooltip text</translation>
    </message>
    <message>
        <source>Texto de ayuda</source>
        <translation>Help text</translation>
    </message>
    <message>
        <source>Texto de icono</source>
        <translation>Icon text</translation>
    </message>
    <message>
        <source>Icono</source>
        <translation>Icon</translation>
    </message>
    <message>
        <source>Tecla aceleradora</source>
        <translation>Shortcut key</translation>
    </message>
    <message>
        <source>Combinación de la tecla aceleradora</source>
        <translation>Combination of the shortcut key</translation>
    </message>
    <message>
        <source>Comando</source>
        <translation>Command</translation>
    </message>
    <message>
        <source>Formulario</source>
        <translation>Form</translation>
    </message>
    <message>
        <source>Campo</source>
        <translation>Field</translation>
    </message>
    <message>
        <source>Objeto</source>
        <translation>Object</translation>
    </message>
    <message>
        <source>Objeto 1</source>
        <translation>Object 1</translation>
    </message>
    <message>
        <source>Objeto 2</source>
        <translation>Object 2</translation>
    </message>
    <message>
        <source>Objeto 3</source>
        <translation>Object 3</translation>
    </message>
    <message>
        <source>Objeto 4</source>
        <translation>Object 4</translation>
    </message>
    <message>
        <source>Objeto 5</source>
        <translation>Object 5</translation>
    </message>
    <message>
        <source>Objeto 6</source>
        <translation>Object 6</translation>
    </message>
    <message>
        <source>Objeto 7</source>
        <translation>Object 7</translation>
    </message>
    <message>
        <source>Objeto 8</source>
        <translation>Object 8</translation>
    </message>
    <message>
        <source>Objeto 9</source>
        <translation>Object 9</translation>
    </message>
    <message>
        <source>Objeto 10</source>
        <translation>Object 10</translation>
    </message>
    <message>
        <source>Objeto 11</source>
        <translation>Object 11</translation>
    </message>
    <message>
        <source>Objeto 12</source>
        <translation>Object 12</translation>
    </message>
    <message>
        <source>Objeto 13</source>
        <translation>Object 13</translation>
    </message>
    <message>
        <source>Objeto 14</source>
        <translation>Object 14</translation>
    </message>
    <message>
        <source>Objeto 15</source>
        <translation>Object 15</translation>
    </message>
    <message>
        <source>Objeto 16</source>
        <translation>Object 16</translation>
    </message>
    <message>
        <source>Acción</source>
        <translation>Action</translation>
    </message>
    <message>
        <source>Acciones</source>
        <translation>Actions</translation>
    </message>
    <message>
        <source>ACCION</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Campo enlazado</source>
        <translation>Linked field</translation>
    </message>
    <message>
        <source>Campo enlazado contrario</source>
        <translation>Opposite linked field</translation>
    </message>
    <message>
        <source>Actualización</source>
        <translation>Update</translation>
    </message>
    <message>
        <source>Actualizaciones</source>
        <translation>Updates</translation>
    </message>
    <message>
        <source>ACTUALIZA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Orden</source>
        <translation>Order</translation>
    </message>
    <message>
        <source>Agrupamiento</source>
        <translation>Group</translation>
    </message>
    <message>
        <source>Agrupamientos</source>
        <translation>Groups</translation>
    </message>
    <message>
        <source>AGRUPAMIENTO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Toolbar</source>
        <translation>Toolbar</translation>
    </message>
    <message>
        <source>Posición de la toolbar</source>
        <translation>Toolbar position</translation>
    </message>
    <message>
        <source>Cambio de vista privado</source>
        <translation>Private view change</translation>
    </message>
    <message>
        <source>Timer (Milisegundos)</source>
        <translation>Timer (milliseconds)</translation>
    </message>
    <message>
        <source>Alternador de lista</source>
        <translation>List alternator</translation>
    </message>
    <message>
        <source>Alternadores de lista</source>
        <translation>List alternators</translation>
    </message>
    <message>
        <source>ALTERNADORLISTA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ver botones +-</source>
        <translation>Show +- buttons</translation>
    </message>
    <message>
        <source>Ver imágenes</source>
        <translation>Show pictures</translation>
    </message>
    <message>
        <source>Ver campo código</source>
        <translation>Show code field</translation>
    </message>
    <message>
        <source>Orden alfabético</source>
        <translation>Alphabetical order</translation>
    </message>
    <message>
        <source>Formulario alta</source>
        <translation>New record form</translation>
    </message>
    <message>
        <source>Formulario modificación</source>
        <translation>Modification form</translation>
    </message>
    <message>
        <source>Formulario baja</source>
        <translation>Deletion form</translation>
    </message>
    <message>
        <source>Informe por defecto</source>
        <translation>Default report</translation>
    </message>
    <message>
        <source>Tipo de menú de contexto</source>
        <translation>Context menu type</translation>
    </message>
    <message>
        <source>Menú de contexto</source>
        <translation>Context menu</translation>
    </message>
    <message>
        <source>Árbol visor de tablas</source>
        <translation>Table tree</translation>
    </message>
    <message>
        <source>Árboles visores de tablas</source>
        <translation>Table trees</translation>
    </message>
    <message>
        <source>ARBOL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nombre en QML</source>
        <translation>Name in QML</translation>
    </message>
    <message>
        <source>Modo de sincronización</source>
        <translation>Synchronisation mode</translation>
    </message>
    <message>
        <source>Proceso cargador lista</source>
        <translation>Process that loads the list</translation>
    </message>
    <message>
        <source>Contenido</source>
        <translation>Contents</translation>
    </message>
    <message>
        <source>Url imagen</source>
        <translation>Picture url</translation>
    </message>
    <message>
        <source>AuxModel</source>
        <translation>AuxModel</translation>
    </message>
    <message>
        <source>AuxModels</source>
        <translation>AuxModels</translation>
    </message>
    <message>
        <source>AUXMODEL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cambios en ficha</source>
        <translation>Changes in record</translation>
    </message>
    <message>
        <source>Bloc de formularios</source>
        <translation>Form block</translation>
    </message>
    <message>
        <source>Blocs de formularios</source>
        <translation>Form blocks</translation>
    </message>
    <message>
        <source>BLOC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Invertir lista</source>
        <translation>Invert list</translation>
    </message>
    <message>
        <source>Fórmula filtro</source>
        <translation>Filter formula</translation>
    </message>
    <message>
        <source>Búsqueda</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Busquedas</source>
        <translation>Searches</translation>
    </message>
    <message>
        <source>BUSQUEDA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>No pertenece a la misma tabla que la búsqueda</source>
        <translation>It does not belong to the same table as the search</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Variable</source>
        <translation>Variable</translation>
    </message>
    <message>
        <source>Reiniciar en</source>
        <translation>Restart at</translation>
    </message>
    <message>
        <source>Modo</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Cálculo</source>
        <translation>Calculation</translation>
    </message>
    <message>
        <source>Cálculos</source>
        <translation>Calculations</translation>
    </message>
    <message>
        <source>CALCULO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tipo de enlace</source>
        <translation>Link type</translation>
    </message>
    <message>
        <source>Tabla estática enlazada</source>
        <translation>Linked static table</translation>
    </message>
    <message>
        <source>Tabla enlazada</source>
        <translation>Linked table</translation>
    </message>
    <message>
        <source>Campo padre</source>
        <translation>Parent field</translation>
    </message>
    <message>
        <source>Dar alta si no existe</source>
        <translation>Add it if it does not exist</translation>
    </message>
    <message>
        <source>Pedir confirmación alta</source>
        <translation>Ask before adding</translation>
    </message>
    <message>
        <source>Tubo ficha para alta</source>
        <translation>Record pipe for adding</translation>
    </message>
    <message>
        <source>Tipo</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Formula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Contenido inicial</source>
        <translation>Initial contents</translation>
    </message>
    <message>
        <source>Longitud</source>
        <translation>Length</translation>
    </message>
    <message>
        <source>Decimales</source>
        <translation>Decimals</translation>
    </message>
    <message>
        <source>Signo</source>
        <translation>Sign</translation>
    </message>
    <message>
        <source>Mínimo</source>
        <translation>Minimum</translation>
    </message>
    <message>
        <source>Máximo</source>
        <translation>Maximum</translation>
    </message>
    <message>
        <source>Genera clave</source>
        <translation>Generates key</translation>
    </message>
    <message>
        <source>Índice</source>
        <translation>Index</translation>
    </message>
    <message>
        <source>Partes comunes</source>
        <translation>Common parts</translation>
    </message>
    <message>
        <source>Dirección</source>
        <translation>Direction</translation>
    </message>
    <message>
        <source>Plural</source>
        <translation>Plural</translation>
    </message>
    <message>
        <source>Modo de buscar</source>
        <translation>Search mode</translation>
    </message>
    <message>
        <source>Resolución</source>
        <translation>Resolution</translation>
    </message>
    <message>
        <source>Variable contador</source>
        <translation>Counter variable</translation>
    </message>
    <message>
        <source>Información</source>
        <translation>Information</translation>
    </message>
    <message>
        <source>Campos</source>
        <translation>Fields</translation>
    </message>
    <message>
        <source>CAMPO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El campo interviene en esta fórmula o en la de uno de los campos que intervienen (recursivo)</source>
        <translation>The field takes part in this formula or in that of one of the fields that take part (recursive)</translation>
    </message>
    <message>
        <source>inexistente</source>
        <translation>missing</translation>
    </message>
    <message>
        <source>Columnas / Filas</source>
        <translation>Columns / Rows</translation>
    </message>
    <message>
        <source>Proceso</source>
        <translation>Process</translation>
    </message>
    <message>
        <source>Formulario de alta</source>
        <translation>New record form</translation>
    </message>
    <message>
        <source>Formulario de modificación</source>
        <translation>Modification form</translation>
    </message>
    <message>
        <source>Formulario de baja</source>
        <translation>Deletion form</translation>
    </message>
    <message>
        <source>Barra de scroll</source>
        <translation>Scroll bar</translation>
    </message>
    <message>
        <source>Casillero</source>
        <translation>Cell view</translation>
    </message>
    <message>
        <source>Casilleros</source>
        <translation>Cell views</translation>
    </message>
    <message>
        <source>CASILLERO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Rejilla</source>
        <translation>Grid</translation>
    </message>
    <message>
        <source>Cesta</source>
        <translation>Basket</translation>
    </message>
    <message>
        <source>Cestas</source>
        <translation>Baskets</translation>
    </message>
    <message>
        <source>CESTA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Prioridad</source>
        <translation>Priority</translation>
    </message>
    <message>
        <source>Cola</source>
        <translation>Queue</translation>
    </message>
    <message>
        <source>Colas</source>
        <translation>Queues</translation>
    </message>
    <message>
        <source>COLA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ancho</source>
        <translation>Width</translation>
    </message>
    <message>
        <source>Tipo de ancho</source>
        <translation>Width type</translation>
    </message>
    <message>
        <source>Ancho redimensionable</source>
        <translation>Resizable width</translation>
    </message>
    <message>
        <source>Condición de visible</source>
        <translation>Condition for being visible</translation>
    </message>
    <message>
        <source>Contenido cabecera</source>
        <translation>Header contents</translation>
    </message>
    <message>
        <source>Fuente texto cabecera</source>
        <translation>Header text font</translation>
    </message>
    <message>
        <source>Color texto cabecera</source>
        <translation>Header text colour</translation>
    </message>
    <message>
        <source>Alineamiento horizontal texto cabecera</source>
        <translation>Horizontal alignment of header text</translation>
    </message>
    <message>
        <source>Alineamiento vertical texto cabecera</source>
        <translation>Vertical alignment of header text</translation>
    </message>
    <message>
        <source>Contenido cuerpo</source>
        <translation>Body contents</translation>
    </message>
    <message>
        <source>Icono cuerpo</source>
        <translation>Body icon</translation>
    </message>
    <message>
        <source>Fuente texto cuerpo</source>
        <translation>Body text font</translation>
    </message>
    <message>
        <source>Color texto cuerpo</source>
        <translation>Body text colour</translation>
    </message>
    <message>
        <source>Alineamiento horizontal texto cuerpo</source>
        <translation>Horizontal alignment of body text</translation>
    </message>
    <message>
        <source>Alineamiento vertical texto cuerpo</source>
        <translation>Vertical alignment of body text</translation>
    </message>
    <message>
        <source>Multilineas cuerpo</source>
        <translation>Multiline body</translation>
    </message>
    <message>
        <source>Acumulador cuerpo</source>
        <translation>Body accumulator</translation>
    </message>
    <message>
        <source>Editable cuerpo</source>
        <translation>Editable body</translation>
    </message>
    <message>
        <source>Condición para editar cuerpo</source>
        <translation>Condition for editing the body</translation>
    </message>
    <message>
        <source>Tipo editor cuerpo</source>
        <translation>Body editor type</translation>
    </message>
    <message>
        <source>Menú de edición cuerpo</source>
        <translation>Body editing menu</translation>
    </message>
    <message>
        <source>Formato numérico cuerpo</source>
        <translation>Numeric format of body</translation>
    </message>
    <message>
        <source>Aspecto del dibujo</source>
        <translation>Picture aspect</translation>
    </message>
    <message>
        <source>Contenido pie</source>
        <translation>Footer contents</translation>
    </message>
    <message>
        <source>Fuente texto pie</source>
        <translation>Footer text font</translation>
    </message>
    <message>
        <source>Alineamiento horizontal texto pie</source>
        <translation>Horizontal alignment of footer text</translation>
    </message>
    <message>
        <source>Alineamiento vertical texto pie</source>
        <translation>Vertical alignment of footer text</translation>
    </message>
    <message>
        <source>Formato numérico pie</source>
        <translation>Numeric format of footer</translation>
    </message>
    <message>
        <source>Decimales pie</source>
        <translation>Footer decimals</translation>
    </message>
    <message>
        <source>Tipo contenido pie</source>
        <translation>Footer contents type</translation>
    </message>
    <message>
        <source>ToolTip</source>
        <translation>ToolTip</translation>
    </message>
    <message>
        <source>Ficha extension</source>
        <translation>Extension record</translation>
    </message>
    <message>
        <source>Contraseña</source>
        <translation>Password</translation>
    </message>
    <message>
        <source>Máscara</source>
        <translation>Mask</translation>
    </message>
    <message>
        <source>Tipo de menú de edición</source>
        <translation>Editing menu type</translation>
    </message>
    <message>
        <source>Valor incremento</source>
        <translation>Increment</translation>
    </message>
    <message>
        <source>Tipo de botones</source>
        <translation>Button type</translation>
    </message>
    <message>
        <source>Prefijo</source>
        <translation>Prefix</translation>
    </message>
    <message>
        <source>Sufijo</source>
        <translation>Suffix</translation>
    </message>
    <message>
        <source>Número de decimales</source>
        <translation>Number of decimals</translation>
    </message>
    <message>
        <source>Autocompletar</source>
        <translation>Autocomplete</translation>
    </message>
    <message>
        <source>Modo de validar enlazado</source>
        <translation>Mode of validating the link</translation>
    </message>
    <message>
        <source>Vista de datos de lista</source>
        <translation>List data view</translation>
    </message>
    <message>
        <source>Tabla apuntada</source>
        <translation>Table pointed to</translation>
    </message>
    <message>
        <source>Campo visible</source>
        <translation>Visible field</translation>
    </message>
    <message>
        <source>Asignar a contenido</source>
        <translation>Assign to contents</translation>
    </message>
    <message>
        <source>Campo modificable</source>
        <translation>Modifiable field</translation>
    </message>
    <message>
        <source>Columna</source>
        <translation>Column</translation>
    </message>
    <message>
        <source>Columnas</source>
        <translation>Columns</translation>
    </message>
    <message>
        <source>COLUMNA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Icono nulo</source>
        <translation>Null icon</translation>
    </message>
    <message>
        <source>Fuente</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>Color de texto</source>
        <translation>Text colour</translation>
    </message>
    <message>
        <source>ComboView</source>
        <translation>ComboView</translation>
    </message>
    <message>
        <source>ComboViews</source>
        <translation>ComboViews</translation>
    </message>
    <message>
        <source>COMBOVIEW</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Condición para modificar</source>
        <translation>Condition for modifying</translation>
    </message>
    <message>
        <source>Componente actualización</source>
        <translation>Update component</translation>
    </message>
    <message>
        <source>Componentes actualización</source>
        <translation>Update components</translation>
    </message>
    <message>
        <source>COMPACT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Mezcla</source>
        <translation>Merge</translation>
    </message>
    <message>
        <source>Condición activo</source>
        <translation>Active condition</translation>
    </message>
    <message>
        <source>Grupo índices</source>
        <translation>Index group</translation>
    </message>
    <message>
        <source>Índice complejo</source>
        <translation>Complex index</translation>
    </message>
    <message>
        <source>Todas las palabras</source>
        <translation>All words</translation>
    </message>
    <message>
        <source>Límite inicial</source>
        <translation>Initial limit</translation>
    </message>
    <message>
        <source>Límite final</source>
        <translation>Final limit</translation>
    </message>
    <message>
        <source>Componente busqueda</source>
        <translation>Search component</translation>
    </message>
    <message>
        <source>Componentes busqueda</source>
        <translation>Search components</translation>
    </message>
    <message>
        <source>COMPBUS</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Fórmula de condición</source>
        <translation>Condition formula</translation>
    </message>
    <message>
        <source>Color de fondo</source>
        <translation>Background colour</translation>
    </message>
    <message>
        <source>Condición de estilo</source>
        <translation>Style condition</translation>
    </message>
    <message>
        <source>Condiciones de estilo</source>
        <translation>Style conditions</translation>
    </message>
    <message>
        <source>CONDESTILO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Constante</source>
        <translation>Constant</translation>
    </message>
    <message>
        <source>Constantes</source>
        <translation>Constants</translation>
    </message>
    <message>
        <source>CONSTANTE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Alto</source>
        <translation>Height</translation>
    </message>
    <message>
        <source>Posición X</source>
        <translation>Position X</translation>
    </message>
    <message>
        <source>Posición Y</source>
        <translation>Position Y</translation>
    </message>
    <message>
        <source>Seleccionable con Tab</source>
        <translation>Selectable with Tab</translation>
    </message>
    <message>
        <source>Condición de activo</source>
        <translation>Condition for being active</translation>
    </message>
    <message>
        <source>Sólo lectura</source>
        <translation>Read only</translation>
    </message>
    <message>
        <source>Borde</source>
        <translation>Border</translation>
    </message>
    <message>
        <source>Tamaño del borde</source>
        <translation>Border size</translation>
    </message>
    <message>
        <source>Valor</source>
        <translation>Value</translation>
    </message>
    <message>
        <source>Color de primer plano</source>
        <translation>Foreground colour</translation>
    </message>
    <message>
        <source>Color de base</source>
        <translation>Base colour</translation>
    </message>
    <message>
        <source>Color de botón</source>
        <translation>Button colour</translation>
    </message>
    <message>
        <source>Color texto de botón</source>
        <translation>Button text colour</translation>
    </message>
    <message>
        <source>Fondo opaco</source>
        <translation>Opaque background</translation>
    </message>
    <message>
        <source>Alineamiento horizontal</source>
        <translation>Horizontal alignment</translation>
    </message>
    <message>
        <source>Alineamiento vertical</source>
        <translation>Vertical alignment</translation>
    </message>
    <message>
        <source>Multilineas</source>
        <translation>Multiline</translation>
    </message>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Aspecto de dibujo</source>
        <translation>Picture aspect</translation>
    </message>
    <message>
        <source>Campo objeto</source>
        <translation>Object field</translation>
    </message>
    <message>
        <source>Orientación</source>
        <translation>Orientation</translation>
    </message>
    <message>
        <source>Barras de scroll</source>
        <translation>Scroll bars</translation>
    </message>
    <message>
        <source>Plano</source>
        <translation>Flat</translation>
    </message>
    <message>
        <source>Texto visible</source>
        <translation>Visible text</translation>
    </message>
    <message>
        <source>Opciones</source>
        <translation>Options</translation>
    </message>
    <message>
        <source>Estilos avanzados</source>
        <translation>Advanced styles</translation>
    </message>
    <message>
        <source>Tamaño de icono</source>
        <translation>Icon size</translation>
    </message>
    <message>
        <source>Botón por defecto</source>
        <translation>Default button</translation>
    </message>
    <message>
        <source>Barra de herramientas</source>
        <translation>Toolbar</translation>
    </message>
    <message>
        <source>Estilos de texto</source>
        <translation>Text styles</translation>
    </message>
    <message>
        <source>Formato</source>
        <translation>Format</translation>
    </message>
    <message>
        <source>Alineación</source>
        <translation>Alignment</translation>
    </message>
    <message>
        <source>Numeración y viñetas</source>
        <translation>Bullets and numbering</translation>
    </message>
    <message>
        <source>Evento</source>
        <translation>Event</translation>
    </message>
    <message>
        <source>Tipo de layout</source>
        <translation>Layout type</translation>
    </message>
    <message>
        <source>Espaciado</source>
        <translation>Spacing</translation>
    </message>
    <message>
        <source>Margen izquierdo</source>
        <translation>Left margin</translation>
    </message>
    <message>
        <source>Margen derecho</source>
        <translation>Right margin</translation>
    </message>
    <message>
        <source>Margen superior</source>
        <translation>Top margin</translation>
    </message>
    <message>
        <source>Margen inferior</source>
        <translation>Bottom margin</translation>
    </message>
    <message>
        <source>Tipo de espaciador</source>
        <translation>Spacer type</translation>
    </message>
    <message>
        <source>Ancho en layout</source>
        <translation>Width in layout</translation>
    </message>
    <message>
        <source>Alto en layout</source>
        <translation>Height in layout</translation>
    </message>
    <message>
        <source>Tipo de menú de botón</source>
        <translation>Button menu type</translation>
    </message>
    <message>
        <source>Menú de botón</source>
        <translation>Button menu</translation>
    </message>
    <message>
        <source>Valor nominal</source>
        <translation>Nominal value</translation>
    </message>
    <message>
        <source>Valor crítico</source>
        <translation>Critical value</translation>
    </message>
    <message>
        <source>Formato local</source>
        <translation>Local format</translation>
    </message>
    <message>
        <source>Control</source>
        <translation>Control</translation>
    </message>
    <message>
        <source>Controles</source>
        <translation>Controls</translation>
    </message>
    <message>
        <source>CONTROL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Campo objeto texto</source>
        <translation>Text object field</translation>
    </message>
    <message>
        <source>Campo objeto dibujo</source>
        <translation>Picture object field</translation>
    </message>
    <message>
        <source>Borde izquierdo</source>
        <translation>Left border</translation>
    </message>
    <message>
        <source>Borde derecho</source>
        <translation>Right border</translation>
    </message>
    <message>
        <source>Borde arriba</source>
        <translation>Top border</translation>
    </message>
    <message>
        <source>Borde abajo</source>
        <translation>Bottom border</translation>
    </message>
    <message>
        <source>Multilíneas</source>
        <translation>Multiline</translation>
    </message>
    <message>
        <source>Altura variable</source>
        <translation>Variable height</translation>
    </message>
    <message>
        <source>Puede partirse</source>
        <translation>May be split</translation>
    </message>
    <message>
        <source>Evitar ser último al partir sección</source>
        <translation>Avoid being last when the section is split</translation>
    </message>
    <message>
        <source>Tipo de figura</source>
        <translation>Figure type</translation>
    </message>
    <message>
        <source>Tamaño de línea</source>
        <translation>Line size</translation>
    </message>
    <message>
        <source>Tipo de código de barras</source>
        <translation>Bar code type</translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation>Zoom</translation>
    </message>
    <message>
        <source>Título</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>ViewFlow</source>
        <translation>ViewFlow</translation>
    </message>
    <message>
        <source>ViewFlows</source>
        <translation>ViewFlows</translation>
    </message>
    <message>
        <source>FLOW</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Milisegundos espera</source>
        <translation>Milliseconds to wait</translation>
    </message>
    <message>
        <source>Demonio</source>
        <translation>Daemon</translation>
    </message>
    <message>
        <source>Demonios</source>
        <translation>Daemons</translation>
    </message>
    <message>
        <source>DEMONIO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Imagen</source>
        <translation>Image</translation>
    </message>
    <message>
        <source>Dibujos</source>
        <translation>Pictures</translation>
    </message>
    <message>
        <source>DIBUJO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Configuración WIN</source>
        <translation>WIN settings</translation>
    </message>
    <message>
        <source>Configuración POSIX</source>
        <translation>POSIX settings</translation>
    </message>
    <message>
        <source>Dispositivo serie</source>
        <translation>Serial device</translation>
    </message>
    <message>
        <source>Dispositivos serie</source>
        <translation>Serial devices</translation>
    </message>
    <message>
        <source>SERIAL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Convención</source>
        <translation>Convention</translation>
    </message>
    <message>
        <source>Librería externa</source>
        <translation>External library</translation>
    </message>
    <message>
        <source>Librerías externas</source>
        <translation>External libraries</translation>
    </message>
    <message>
        <source>DLL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Retorno</source>
        <translation>Return</translation>
    </message>
    <message>
        <source>Función de librería externa</source>
        <translation>External library function</translation>
    </message>
    <message>
        <source>Funciones de librería externa</source>
        <translation>External library functions</translation>
    </message>
    <message>
        <source>LIBFUNC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Parámetro de función</source>
        <translation>Function parameter</translation>
    </message>
    <message>
        <source>Parámetros de función</source>
        <translation>Function parameters</translation>
    </message>
    <message>
        <source>LIBFUNCPARAM</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Posición</source>
        <translation>Position</translation>
    </message>
    <message>
        <source>Modo de aparcar</source>
        <translation>Docking mode</translation>
    </message>
    <message>
        <source>Condición de visible inicial</source>
        <translation>Condition for being visible at first</translation>
    </message>
    <message>
        <source>Tipo ventana</source>
        <translation>Window type</translation>
    </message>
    <message>
        <source>Dock</source>
        <translation>Dock</translation>
    </message>
    <message>
        <source>Docks</source>
        <translation>Docks</translation>
    </message>
    <message>
        <source>DOCK</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tabla origen</source>
        <translation>Source table</translation>
    </message>
    <message>
        <source>Drop</source>
        <translation>Drop</translation>
    </message>
    <message>
        <source>Drops</source>
        <translation>Drops</translation>
    </message>
    <message>
        <source>DROP</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Encarpetado de histórico</source>
        <translation>Plural foldering</translation>
    </message>
    <message>
        <source>Encarpetados de histórico</source>
        <translation>Plural folderings</translation>
    </message>
    <message>
        <source>ENCARPETADO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Imagen de fondo</source>
        <translation>Background picture</translation>
    </message>
    <message>
        <source>Estilos</source>
        <translation>Styles</translation>
    </message>
    <message>
        <source>Esquema</source>
        <translation>Diagram</translation>
    </message>
    <message>
        <source>Esquemas</source>
        <translation>Diagrams</translation>
    </message>
    <message>
        <source>ESQUEMA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Posición Z</source>
        <translation>Position Z</translation>
    </message>
    <message>
        <source>Tabla</source>
        <translation>Table</translation>
    </message>
    <message>
        <source>Color de fuente</source>
        <translation>Font colour</translation>
    </message>
    <message>
        <source>Color de línea</source>
        <translation>Line colour</translation>
    </message>
    <message>
        <source>Grosor de línea</source>
        <translation>Line thickness</translation>
    </message>
    <message>
        <source>Ítem esquema</source>
        <translation>Diagram item</translation>
    </message>
    <message>
        <source>Ítems esquema</source>
        <translation>Diagram items</translation>
    </message>
    <message>
        <source>ITEMESQUEMA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Señal</source>
        <translation>Signal</translation>
    </message>
    <message>
        <source>Acción disparada</source>
        <translation>Action triggered</translation>
    </message>
    <message>
        <source>Manejador de evento</source>
        <translation>Event handler</translation>
    </message>
    <message>
        <source>Conexión de evento</source>
        <translation>Event connection</translation>
    </message>
    <message>
        <source>Conexiones de eventos</source>
        <translation>Event connections</translation>
    </message>
    <message>
        <source>EVENTOCONNECT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Lenguaje</source>
        <translation>Language</translation>
    </message>
    <message>
        <source>Script</source>
        <translation>Script</translation>
    </message>
    <message>
        <source>Manejadores de eventos</source>
        <translation>Event handlers</translation>
    </message>
    <message>
        <source>MEVENTO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Campo Puntero</source>
        <translation>Pointer field</translation>
    </message>
    <message>
        <source>Alta ficha principal</source>
        <translation>Adding the main record</translation>
    </message>
    <message>
        <source>Baja ficha principal</source>
        <translation>Deleting the main record</translation>
    </message>
    <message>
        <source>Modificación ficha principal</source>
        <translation>Modifying the main record</translation>
    </message>
    <message>
        <source>Extensión de ficha</source>
        <translation>Record extension</translation>
    </message>
    <message>
        <source>Extensiones de fichas</source>
        <translation>Record extensions</translation>
    </message>
    <message>
        <source>FIEXT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nombre fichero</source>
        <translation>File name</translation>
    </message>
    <message>
        <source>SO</source>
        <translation>OS</translation>
    </message>
    <message>
        <source>Bits</source>
        <translation>Bits</translation>
    </message>
    <message>
        <source>Fichero adjunto</source>
        <translation>Attached file</translation>
    </message>
    <message>
        <source>Ficheros adjuntos</source>
        <translation>Attached files</translation>
    </message>
    <message>
        <source>%1: nombre de fichero no válido: %2</source>
        <translation>%1: invalid file name: %2</translation>
    </message>
    <message>
        <source>Siempre cuadro de diálogo</source>
        <translation>Always a dialog</translation>
    </message>
    <message>
        <source>Especial para búsquedas</source>
        <translation>Special for searches</translation>
    </message>
    <message>
        <source>Título opcional</source>
        <translation>Optional title</translation>
    </message>
    <message>
        <source>Centrar</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Dibujo de fondo</source>
        <translation>Background picture</translation>
    </message>
    <message>
        <source>Formularios</source>
        <translation>Forms</translation>
    </message>
    <message>
        <source>FORMULARIO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Fichero script qml</source>
        <translation>Qml script file</translation>
    </message>
    <message>
        <source>Redimensionamiento</source>
        <translation>Resizing</translation>
    </message>
    <message>
        <source>Formulario QML</source>
        <translation>QML form</translation>
    </message>
    <message>
        <source>Formularios QML</source>
        <translation>QML forms</translation>
    </message>
    <message>
        <source>FORM-QML</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Parámetro 1</source>
        <translation>Parameter 1</translation>
    </message>
    <message>
        <source>Parámetro 2</source>
        <translation>Parameter 2</translation>
    </message>
    <message>
        <source>Parámetro 3</source>
        <translation>Parameter 3</translation>
    </message>
    <message>
        <source>Parámetro 4</source>
        <translation>Parameter 4</translation>
    </message>
    <message>
        <source>Parámetro 5</source>
        <translation>Parameter 5</translation>
    </message>
    <message>
        <source>Parámetro 6</source>
        <translation>Parameter 6</translation>
    </message>
    <message>
        <source>Parámetro 7</source>
        <translation>Parameter 7</translation>
    </message>
    <message>
        <source>Parámetro 8</source>
        <translation>Parameter 8</translation>
    </message>
    <message>
        <source>Parámetro 9</source>
        <translation>Parameter 9</translation>
    </message>
    <message>
        <source>Parámetro 10</source>
        <translation>Parameter 10</translation>
    </message>
    <message>
        <source>Función</source>
        <translation>Function</translation>
    </message>
    <message>
        <source>Funciones</source>
        <translation>Functions</translation>
    </message>
    <message>
        <source>FUNCION</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Heredado</source>
        <translation>Inherited</translation>
    </message>
    <message>
        <source>Enlace plural</source>
        <translation>Plural link</translation>
    </message>
    <message>
        <source>Enlaces plurales</source>
        <translation>Plural links</translation>
    </message>
    <message>
        <source>HISTORICO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Impresora lógica</source>
        <translation>Logical printer</translation>
    </message>
    <message>
        <source>Impresoras lógicas</source>
        <translation>Logical printers</translation>
    </message>
    <message>
        <source>IMPRESORA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tipo de indice</source>
        <translation>Index type</translation>
    </message>
    <message>
        <source>Condición para indexar</source>
        <translation>Condition for indexing</translation>
    </message>
    <message>
        <source>Lista negra</source>
        <translation>Black list</translation>
    </message>
    <message>
        <source>Número de claves</source>
        <translation>Number of keys</translation>
    </message>
    <message>
        <source>Número de partes</source>
        <translation>Number of parts</translation>
    </message>
    <message>
        <source>Longitud de la clave</source>
        <translation>Key length</translation>
    </message>
    <message>
        <source>Índices</source>
        <translation>Indexes</translation>
    </message>
    <message>
        <source>INDICE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ninguna</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Las %1 primeras partes han de ser de la misma longitud</source>
        <translation>The first %1 parts have to be of the same length</translation>
    </message>
    <message>
        <source>Tabla para busquedas</source>
        <translation>Table for searches</translation>
    </message>
    <message>
        <source>Tipo de índice</source>
        <translation>Index type</translation>
    </message>
    <message>
        <source>Resolución dir</source>
        <translation>Resolution dir</translation>
    </message>
    <message>
        <source>Índices complejos</source>
        <translation>Complex indexes</translation>
    </message>
    <message>
        <source>INDICECO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tabla inexistente %1</source>
        <translation>Missing table %1</translation>
    </message>
    <message>
        <source>El campo ha de apuntar a la tabla %1</source>
        <translation>The field has to point to the table %1</translation>
    </message>
    <message>
        <source>Formulario de personalización</source>
        <translation>Customisation form</translation>
    </message>
    <message>
        <source>Resolución de partes del indice</source>
        <translation>Resolution of the parts of the index</translation>
    </message>
    <message>
        <source>Indice de localizador</source>
        <translation>Locator index</translation>
    </message>
    <message>
        <source>Indices de localizador</source>
        <translation>Locator indexes</translation>
    </message>
    <message>
        <source>INDLOC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>No pertenece a la misma tabla que el localizador</source>
        <translation>It does not belong to the same table as the locator</translation>
    </message>
    <message>
        <source>Salida por defecto</source>
        <translation>Default output</translation>
    </message>
    <message>
        <source>Ruta del fichero</source>
        <translation>File path</translation>
    </message>
    <message>
        <source>Resolucion PDF/PS</source>
        <translation>PDF/PS resolution</translation>
    </message>
    <message>
        <source>Tamaño de papel</source>
        <translation>Paper size</translation>
    </message>
    <message>
        <source>Margen</source>
        <translation>Margin</translation>
    </message>
    <message>
        <source>Centrado horizontal</source>
        <translation>Centred horizontally</translation>
    </message>
    <message>
        <source>Columnas de detalle</source>
        <translation>Detail columns</translation>
    </message>
    <message>
        <source>Aspecto de Dibujo</source>
        <translation>Picture aspect</translation>
    </message>
    <message>
        <source>Modo de presentación preliminar</source>
        <translation>Preview mode</translation>
    </message>
    <message>
        <source>Zoom en presentación preliminar</source>
        <translation>Preview zoom</translation>
    </message>
    <message>
        <source>Informe</source>
        <translation>Report</translation>
    </message>
    <message>
        <source>Informes</source>
        <translation>Reports</translation>
    </message>
    <message>
        <source>INFORME</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Punto de inserción</source>
        <translation>Insertion point</translation>
    </message>
    <message>
        <source>Tablas de extensión</source>
        <translation>Extension tables</translation>
    </message>
    <message>
        <source>Icono botón alta</source>
        <translation>Icon of the button for adding</translation>
    </message>
    <message>
        <source>Icono botón baja</source>
        <translation>Icon of the button for deleting</translation>
    </message>
    <message>
        <source>Inserción</source>
        <translation>Insertion</translation>
    </message>
    <message>
        <source>Inserciones</source>
        <translation>Insertions</translation>
    </message>
    <message>
        <source>INSERT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Desactivada</source>
        <translation>Disabled</translation>
    </message>
    <message>
        <source>Instrucción</source>
        <translation>Instruction</translation>
    </message>
    <message>
        <source>Instrucciones</source>
        <translation>Instructions</translation>
    </message>
    <message>
        <source>1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El grupo de comandos APIZIN está obsoleto aunque todavía operativo.</source>
        <translation>The APIZIN group of commands is obsolete, though it still works.</translation>
    </message>
    <message>
        <source>El grupo de comandos Scripts está obsoleto aunque todavía operativo.</source>
        <translation>The Scripts group of commands is obsolete, though it still works.</translation>
    </message>
    <message>
        <source>Intercomunicador</source>
        <translation>Intercom</translation>
    </message>
    <message>
        <source>Intercomunicadores</source>
        <translation>Intercoms</translation>
    </message>
    <message>
        <source>INTERCOM</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Menú</source>
        <translation>Menu</translation>
    </message>
    <message>
        <source>Menú en stock</source>
        <translation>Stock menu</translation>
    </message>
    <message>
        <source>Lanzador de acción</source>
        <translation>Action launcher</translation>
    </message>
    <message>
        <source>Lanzadores de acción</source>
        <translation>Action launchers</translation>
    </message>
    <message>
        <source>LANZADORACCION</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Modo vista</source>
        <translation>View mode</translation>
    </message>
    <message>
        <source>Wrapping</source>
        <translation>Wrapping</translation>
    </message>
    <message>
        <source>ListView</source>
        <translation>ListView</translation>
    </message>
    <message>
        <source>ListViews</source>
        <translation>ListViews</translation>
    </message>
    <message>
        <source>LISTVIEW</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Todos los índices</source>
        <translation>All indexes</translation>
    </message>
    <message>
        <source>Memorizar último índice</source>
        <translation>Remember the last index</translation>
    </message>
    <message>
        <source>Botón para altas</source>
        <translation>Button for adding</translation>
    </message>
    <message>
        <source>Localizador</source>
        <translation>Locator</translation>
    </message>
    <message>
        <source>Localizadores</source>
        <translation>Locators</translation>
    </message>
    <message>
        <source>LOCALIZADOR</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Formula filtro</source>
        <translation>Filter formula</translation>
    </message>
    <message>
        <source>Lupa</source>
        <translation>Lookup</translation>
    </message>
    <message>
        <source>Lupas</source>
        <translation>Lookups</translation>
    </message>
    <message>
        <source>LUPA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>No pertenece a la misma tabla que la lupa</source>
        <translation>It does not belong to the same table as the lookup</translation>
    </message>
    <message>
        <source>Formulario principal</source>
        <translation>Main form</translation>
    </message>
    <message>
        <source>Modo de arranque</source>
        <translation>Start mode</translation>
    </message>
    <message>
        <source>Menú principal</source>
        <translation>Main menu</translation>
    </message>
    <message>
        <source>Marco</source>
        <translation>Frame</translation>
    </message>
    <message>
        <source>Marcos</source>
        <translation>Frames</translation>
    </message>
    <message>
        <source>MARCO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Menús</source>
        <translation>Menus</translation>
    </message>
    <message>
        <source>MENU</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Menú arbolado</source>
        <translation>Tree menu</translation>
    </message>
    <message>
        <source>Menús arbolados</source>
        <translation>Tree menus</translation>
    </message>
    <message>
        <source>MENUARBOL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Alto del ítem</source>
        <translation>Item height</translation>
    </message>
    <message>
        <source>Zoom inicial</source>
        <translation>Initial zoom</translation>
    </message>
    <message>
        <source>Multipanel</source>
        <translation>Multipanel</translation>
    </message>
    <message>
        <source>Multipaneles</source>
        <translation>Multipanels</translation>
    </message>
    <message>
        <source>MULTIPANEL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Proceso sincronizador</source>
        <translation>Synchronising process</translation>
    </message>
    <message>
        <source>MultiVista</source>
        <translation>MultiView</translation>
    </message>
    <message>
        <source>MultiVistas</source>
        <translation>MultiViews</translation>
    </message>
    <message>
        <source>MULTIVISTA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Conversión</source>
        <translation>Conversion</translation>
    </message>
    <message>
        <source>Parte índice</source>
        <translation>Index part</translation>
    </message>
    <message>
        <source>Partes índice</source>
        <translation>Index parts</translation>
    </message>
    <message>
        <source>Parte índice complejo</source>
        <translation>Complex index part</translation>
    </message>
    <message>
        <source>Partes índice complejo</source>
        <translation>Complex index parts</translation>
    </message>
    <message>
        <source>PARTEINDCOM</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tabla destino</source>
        <translation>Target table</translation>
    </message>
    <message>
        <source>Destino</source>
        <translation>Target</translation>
    </message>
    <message>
        <source>Fichero script</source>
        <translation>Script file</translation>
    </message>
    <message>
        <source>Procesos</source>
        <translation>Processes</translation>
    </message>
    <message>
        <source>PROCESO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Fórmula puerto de escucha</source>
        <translation>Formula of the port to listen at</translation>
    </message>
    <message>
        <source>Protocolo TCP/IP</source>
        <translation>TCP/IP protocol</translation>
    </message>
    <message>
        <source>Protocolos TCP/IP</source>
        <translation>TCP/IP protocols</translation>
    </message>
    <message>
        <source>TCP</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Protocolo UDP/IP</source>
        <translation>UDP/IP protocol</translation>
    </message>
    <message>
        <source>Protocolos UDP/IP</source>
        <translation>UDP/IP protocols</translation>
    </message>
    <message>
        <source>UDP</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Lista QML</source>
        <translation>QML list</translation>
    </message>
    <message>
        <source>Listas QML</source>
        <translation>QML lists</translation>
    </message>
    <message>
        <source>LISTAQML</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Multiselección</source>
        <translation>Multiple selection</translation>
    </message>
    <message>
        <source>Modo ver cabeceras</source>
        <translation>Header display mode</translation>
    </message>
    <message>
        <source>Cabecera vertical on/off</source>
        <translation>Vertical header on/off</translation>
    </message>
    <message>
        <source>Editable</source>
        <translation>Editable</translation>
    </message>
    <message>
        <source>Alto de cabecera</source>
        <translation>Header height</translation>
    </message>
    <message>
        <source>Color de cara de cabecera</source>
        <translation>Header face colour</translation>
    </message>
    <message>
        <source>Color de luz de cabecera</source>
        <translation>Header light colour</translation>
    </message>
    <message>
        <source>Color de sombra de cabecera</source>
        <translation>Header shadow colour</translation>
    </message>
    <message>
        <source>Alto de cuerpo</source>
        <translation>Body height</translation>
    </message>
    <message>
        <source>Color de fondo de cuerpo</source>
        <translation>Body background colour</translation>
    </message>
    <message>
        <source>Color de fondo par de cuerpo</source>
        <translation>Even body background colour</translation>
    </message>
    <message>
        <source>Mostrar lineas de rejilla</source>
        <translation>Show grid lines</translation>
    </message>
    <message>
        <source>Color de lineas de rejilla</source>
        <translation>Grid line colour</translation>
    </message>
    <message>
        <source>Pie activo</source>
        <translation>Footer active</translation>
    </message>
    <message>
        <source>Alto de pie</source>
        <translation>Footer height</translation>
    </message>
    <message>
        <source>Color de fondo de pie</source>
        <translation>Footer background colour</translation>
    </message>
    <message>
        <source>Longitud de columnas</source>
        <translation>Length of columns</translation>
    </message>
    <message>
        <source>Rejillas</source>
        <translation>Grids</translation>
    </message>
    <message>
        <source>REJILLA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tipo de sección</source>
        <translation>Section type</translation>
    </message>
    <message>
        <source>Salto de página</source>
        <translation>Page break</translation>
    </message>
    <message>
        <source>Sección</source>
        <translation>Section</translation>
    </message>
    <message>
        <source>Secciones</source>
        <translation>Sections</translation>
    </message>
    <message>
        <source>SECCION</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Condición visible</source>
        <translation>Visible condition</translation>
    </message>
    <message>
        <source>Subcontrol</source>
        <translation>Subcontrol</translation>
    </message>
    <message>
        <source>Subcontroles</source>
        <translation>Subcontrols</translation>
    </message>
    <message>
        <source>SUBCONTROL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>la tabla del subformulario no es la adecuada</source>
        <translation>the table of the subform is not the right one</translation>
    </message>
    <message>
        <source>Resolución de partes del índice</source>
        <translation>Resolution of the parts of the index</translation>
    </message>
    <message>
        <source>Subindexador</source>
        <translation>Subindexer</translation>
    </message>
    <message>
        <source>Subindexadores</source>
        <translation>Subindexers</translation>
    </message>
    <message>
        <source>SUBINDEXADOR</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Imagen Svg</source>
        <translation>Svg image</translation>
    </message>
    <message>
        <source>Imagenes Svg</source>
        <translation>Svg pictures</translation>
    </message>
    <message>
        <source>SVG</source>
        <translation>SVG</translation>
    </message>
    <message>
        <source>Tipo de control</source>
        <translation>Control type</translation>
    </message>
    <message>
        <source>SVG 1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 6</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 9</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 10</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 11</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 12</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 13</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 14</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 15</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SVG 16</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Origen x</source>
        <translation>Origin x</translation>
    </message>
    <message>
        <source>Origen y</source>
        <translation>Origin y</translation>
    </message>
    <message>
        <source>Angulo inicio</source>
        <translation>Start angle</translation>
    </message>
    <message>
        <source>Angulo final</source>
        <translation>End angle</translation>
    </message>
    <message>
        <source>Control Svg</source>
        <translation>Svg control</translation>
    </message>
    <message>
        <source>Controles Svg</source>
        <translation>Svg controls</translation>
    </message>
    <message>
        <source>SVGCONTROL</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Nombre singular</source>
        <translation>Singular name</translation>
    </message>
    <message>
        <source>Tabla de datos padre</source>
        <translation>Parent data table</translation>
    </message>
    <message>
        <source>Reside en</source>
        <translation>Resides in</translation>
    </message>
    <message>
        <source>Longitud del registro</source>
        <translation>Record length</translation>
    </message>
    <message>
        <source>Número de campos</source>
        <translation>Number of fields</translation>
    </message>
    <message>
        <source>Número de indices</source>
        <translation>Number of indexes</translation>
    </message>
    <message>
        <source>Tablas</source>
        <translation>Tables</translation>
    </message>
    <message>
        <source>TABLA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ninguno</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Tabla estática</source>
        <translation>Static table</translation>
    </message>
    <message>
        <source>Tablas estáticas</source>
        <translation>Static tables</translation>
    </message>
    <message>
        <source>TABLEST</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Ítem tabla estática</source>
        <translation>Static table item</translation>
    </message>
    <message>
        <source>Ítems tabla estática</source>
        <translation>Static table items</translation>
    </message>
    <message>
        <source>Alineamiento horizontal texto</source>
        <translation>Horizontal text alignment</translation>
    </message>
    <message>
        <source>Alineamiento vertical texto</source>
        <translation>Vertical text alignment</translation>
    </message>
    <message>
        <source>Banda madre</source>
        <translation>Parent band</translation>
    </message>
    <message>
        <source>Banda</source>
        <translation>Band</translation>
    </message>
    <message>
        <source>Bandas</source>
        <translation>Bands</translation>
    </message>
    <message>
        <source>BANDA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Modo elipsis</source>
        <translation>Ellipsis mode</translation>
    </message>
    <message>
        <source>Aspecto icono</source>
        <translation>Icon aspect</translation>
    </message>
    <message>
        <source>Editor: tipo</source>
        <translation>Editor: type</translation>
    </message>
    <message>
        <source>Editor: modo foco</source>
        <translation>Editor: focus mode</translation>
    </message>
    <message>
        <source>Editor: siempre visible</source>
        <translation>Editor: always visible</translation>
    </message>
    <message>
        <source>Editor: auto seleccion</source>
        <translation>Editor: select automatically</translation>
    </message>
    <message>
        <source>Pie: tipo de cálculo</source>
        <translation>Footer: calculation type</translation>
    </message>
    <message>
        <source>Grupo: tipo de cálculo</source>
        <translation>Group: calculation type</translation>
    </message>
    <message>
        <source>Fijar horizontalmente</source>
        <translation>Fix horizontally</translation>
    </message>
    <message>
        <source>Row index</source>
        <translation>Row index</translation>
    </message>
    <message>
        <source>Row span</source>
        <translation>Row span</translation>
    </message>
    <message>
        <source>Número de grupo</source>
        <translation>Group number</translation>
    </message>
    <message>
        <source>Valor mínimo</source>
        <translation>Minimum value</translation>
    </message>
    <message>
        <source>Valor máximo</source>
        <translation>Maximum value</translation>
    </message>
    <message>
        <source>Cabecera de grupos</source>
        <translation>Group header</translation>
    </message>
    <message>
        <source>Cabecera de columnas</source>
        <translation>Column header</translation>
    </message>
    <message>
        <source>Auto anchura</source>
        <translation>Automatic width</translation>
    </message>
    <message>
        <source>Auto altura</source>
        <translation>Automatic height</translation>
    </message>
    <message>
        <source>Alto de celdas</source>
        <translation>Cell height</translation>
    </message>
    <message>
        <source>Fast scroll</source>
        <translation>Fast scroll</translation>
    </message>
    <message>
        <source>Estilo de grupos</source>
        <translation>Group style</translation>
    </message>
    <message>
        <source>Alto de grupos</source>
        <translation>Group height</translation>
    </message>
    <message>
        <source>Pie de rejilla visible</source>
        <translation>Grid footer visible</translation>
    </message>
    <message>
        <source>Pie de grupo visible</source>
        <translation>Group footer visible</translation>
    </message>
    <message>
        <source>Estilo lineas de rejilla</source>
        <translation>Grid line style</translation>
    </message>
    <message>
        <source>Grosor lineas de rejilla</source>
        <translation>Grid line thickness</translation>
    </message>
    <message>
        <source>Color lineas de rejilla</source>
        <translation>Grid line colour</translation>
    </message>
    <message>
        <source>Alternar colores lineas de datos</source>
        <translation>Alternate colours of data rows</translation>
    </message>
    <message>
        <source>Rejilla avanzada</source>
        <translation>Advanced grid</translation>
    </message>
    <message>
        <source>Rejillas avanzadas</source>
        <translation>Advanced grids</translation>
    </message>
    <message>
        <source>REJILLAAVANZADA</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Tamaño del icono</source>
        <translation>Icon size</translation>
    </message>
    <message>
        <source>Toolbars</source>
        <translation>Toolbars</translation>
    </message>
    <message>
        <source>TOOLBAR</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Campo nuevo</source>
        <translation>New field</translation>
    </message>
    <message>
        <source>Campo viejo</source>
        <translation>Old field</translation>
    </message>
    <message>
        <source>Traspaso de campo</source>
        <translation>Field transfer</translation>
    </message>
    <message>
        <source>Traspasos de campos</source>
        <translation>Field transfers</translation>
    </message>
    <message>
        <source>TRASPASOCAMPO</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Trigger</source>
        <translation>Trigger</translation>
    </message>
    <message>
        <source>Triggers</source>
        <translation>Triggers</translation>
    </message>
    <message>
        <source>TRIGGER</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Formulario confirmación de alta </source>
        <translation>Form to confirm a new record </translation>
    </message>
    <message>
        <source>Resolución de campos en destino</source>
        <translation>Resolution of target fields</translation>
    </message>
    <message>
        <source>Tubo de ficha</source>
        <translation>Record pipe</translation>
    </message>
    <message>
        <source>Tubos de ficha</source>
        <translation>Record pipes</translation>
    </message>
    <message>
        <source>TUBOFICH</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Usar contenido inicial en campos destino</source>
        <translation>Use initial contents in target fields</translation>
    </message>
    <message>
        <source>Usar actualizaciones en destino</source>
        <translation>Use updates in the target</translation>
    </message>
    <message>
        <source>Formulario de petición de datos destino</source>
        <translation>Form that asks for target data</translation>
    </message>
    <message>
        <source>Alta de maestro en destino</source>
        <translation>New master in the target</translation>
    </message>
    <message>
        <source>Campo enlazado a tabla maestra en destino</source>
        <translation>Field linked to a master table in the target</translation>
    </message>
    <message>
        <source>Formulario de tabla maestra</source>
        <translation>Master table form</translation>
    </message>
    <message>
        <source>Tubo de lista</source>
        <translation>List pipe</translation>
    </message>
    <message>
        <source>Tubos de lista</source>
        <translation>List pipes</translation>
    </message>
    <message>
        <source>TUBOLIST</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserRole</source>
        <translation>UserRole</translation>
    </message>
    <message>
        <source>UserRoles</source>
        <translation>UserRoles</translation>
    </message>
    <message>
        <source>USERROLE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Persistencia</source>
        <translation>Persistence</translation>
    </message>
    <message>
        <source>Array</source>
        <translation>Array</translation>
    </message>
    <message>
        <source>Dimensiones</source>
        <translation>Dimensions</translation>
    </message>
    <message>
        <source>Variables</source>
        <translation>Variables</translation>
    </message>
    <message>
        <source>VARIABLE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El proyecto %1 no tiene %2 %3</source>
        <translation>The project %1 has no %2 %3</translation>
    </message>
    <message>
        <source>%1 inexistente</source>
        <translation>%1 missing</translation>
    </message>
    <message>
        <source>%1
Parte nº %2 inexistente: %3</source>
        <translation>%1
Part no. %2 missing: %3</translation>
    </message>
    <message>
        <source>%1 inexistente: %2</source>
        <translation>%1 missing: %2</translation>
    </message>
    <message>
        <source>%1 %2 no heredado</source>
        <translation>%1 %2 not inherited</translation>
    </message>
    <message>
        <source>Nº %1 / %2</source>
        <translation>No. %1 / %2</translation>
    </message>
    <message>
        <source>Sin objeto</source>
        <translation>Without object</translation>
    </message>
    <message>
        <source>sin tabla</source>
        <translation>without table</translation>
    </message>
    <message>
        <source>Tabla inexistente: %2</source>
        <translation>Missing table: %2</translation>
    </message>
    <message>
        <source>Identificador</source>
        <translation>Identifier</translation>
    </message>
    <message>
        <source>Nombre</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Comentarios</source>
        <translation>Comments</translation>
    </message>
    <message>
        <source>Tabla asociada</source>
        <translation>Associated table</translation>
    </message>
    <message>
        <source>Privado</source>
        <translation>Private</translation>
    </message>
    <message>
        <source>Heredable</source>
        <translation>Inheritable</translation>
    </message>
    <message>
        <source>Arrastrable para copiar</source>
        <translation>Can be dragged to copy</translation>
    </message>
    <message>
        <source>Arrastrable para mover</source>
        <translation>Can be dragged to move</translation>
    </message>
    <message>
        <source>Ejecutable en remoto</source>
        <translation>Can be run remotely</translation>
    </message>
    <message>
        <source>Accesible web</source>
        <translation>Accessible by web</translation>
    </message>
    <message>
        <source>Bloqueo duro</source>
        <translation>Hard lock</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Simple-click dispara</source>
        <translation>A single click triggers</translation>
    </message>
    <message>
        <source>Debug: punto interrupción</source>
        <translation>Debug: breakpoint</translation>
    </message>
    <message>
        <source>Solo una rama abierta</source>
        <translation>Only one open branch</translation>
    </message>
    <message>
        <source>Sin barra de título (solo diálogos)</source>
        <translation>Without title bar (dialogs only)</translation>
    </message>
    <message>
        <source>Sin menú de sistema</source>
        <translation>Without system menu</translation>
    </message>
    <message>
        <source>Sin botón minimizar</source>
        <translation>Without minimise button</translation>
    </message>
    <message>
        <source>Sin botón maximizar</source>
        <translation>Without maximise button</translation>
    </message>
    <message>
        <source>Sin botón cerrar</source>
        <translation>Without close button</translation>
    </message>
    <message>
        <source>Retardo señal valueChanged</source>
        <translation>Delay of the valueChanged signal</translation>
    </message>
    <message>
        <source>No encuentra ninguna ficha: le falta un componente con su índice</source>
        <translation>It finds no record: it lacks a component with its index</translation>
    </message>
    <message>
        <source>Un índice de palabras no encuentra nada si nadie las escribe: elija un «Formulario» con ese campo o, para ver todas las fichas, otro índice</source>
        <translation>An index of words finds nothing when nobody writes them: choose a &quot;Form&quot; with that field or, to see all records, another index</translation>
    </message>
    <message>
        <source>La variable %1 guarda texto, y aquí se usa como número. Elija «Numérico» en las propiedades de la variable</source>
        <translation>The variable %1 holds text, and is used as a number here. Choose &quot;Numeric&quot; in the properties of the variable</translation>
    </message>
    <message>
        <source>La variable %1 guarda texto: no se suma, las cifras quedan una detrás de otra. Elija «Numérico» en las propiedades de la variable, y sus decimales</source>
        <translation>The variable %1 holds text: nothing is added up, the digits follow one another. Choose &quot;Numeric&quot; in the properties of the variable, and its decimals</translation>
    </message>
    <message>
        <source>%1, o escriba %2 para juntar las cifras</source>
        <translation>%1, or write %2 to join the digits</translation>
    </message>
    <message>
        <source>%1 no se ve en el menú: le falta el «Nombre»</source>
        <translation>%1 is not to be seen in the menu: it lacks a &quot;Name&quot;</translation>
    </message>
    <message>
        <source>%1 no elimina la ficha: le falta un botón «Eliminar». Añada un botón a ese formulario y elija «Eliminar controlado» en su «Comando»; el asistente de formularios lo pone con «Añadir botón»</source>
        <translation>%1 does not delete the record: it lacks a button &quot;Delete&quot;. Add a button to that form and choose &quot;Controlled delete&quot; as its &quot;Command&quot;; the form wizard makes one with &quot;Add button&quot;</translation>
    </message>
    <message>
        <source>Para que se pueda abrir una lista, cree en el proyecto de la aplicación una búsqueda con su «Tabla asociada» y un componente que lea un índice, y una acción con «Nombre» que dispare la búsqueda («Objeto 1») y la lista («Objeto 2»). Ponga la acción en el menú del marco AUTOEXEC.</source>
        <translation>For a list to be opened, make a search in the project of the application, with its &quot;Associated table&quot; and a component that reads an index, and an action with a &quot;Name&quot; that runs the search (&quot;Object 1&quot;) and the list (&quot;Object 2&quot;). Put the action into the menu of the frame AUTOEXEC.</translation>
    </message>
    <message>
        <source>No se puede abrir nada de la aplicación. %1</source>
        <translation>Nothing of the application can be opened. %1</translation>
    </message>
    <message>
        <source>%1 no entrega nada al objeto siguiente: le faltan «Tabla destino» y «Destino»</source>
        <translation>%1 hands nothing to the next object: it lacks &quot;Target table&quot; and &quot;Target&quot;</translation>
    </message>
    <message>
        <source>%1 no hace nada: no trabaja con lo que le entrega %2</source>
        <translation>%1 does nothing: it does not work on what %2 hands to it</translation>
    </message>
    <message>
        <source>Este cambio se pierde: «Alta de ficha» ya ha guardado la ficha. Haga el cambio antes, en el bloque de «Crear nueva ficha en memoria»</source>
        <translation>This change is lost: &quot;New record&quot; has already stored the record. Change it earlier, in the block of &quot;Create a new record in memory&quot;</translation>
    </message>
    <message>
        <source>Este cambio se pierde: «%1» acaba antes de que «%2» guarde la ficha. Anótelo en una variable, y acabe con un «If» detrás del bloque, o al empezar la ficha siguiente</source>
        <translation>This change is lost: &quot;%1&quot; ends before &quot;%2&quot; stores the record. Note it in a variable, and end with an &quot;If&quot; behind the block, or where the next record begins</translation>
    </message>
    <message>
        <source>«%1» sigue después con las demás fichas, y lo suyo se guarda. Ponga detrás «%2»</source>
        <translation>&quot;%1&quot; goes on with the other records afterwards, and what it does with them is stored. Put &quot;%2&quot; behind it</translation>
    </message>
    <message>
        <source>%1 no entrega nada al objeto siguiente: le falta una línea «Añadir lista a la salida» o «Añadir ficha a la salida»</source>
        <translation>%1 hands nothing to the next object: it lacks a line &quot;Add list to the output&quot; or &quot;Add record to the output&quot;</translation>
    </message>
    <message>
        <source>No existe el fichero del script: %1</source>
        <translation>The file of the script does not exist: %1</translation>
    </message>
    <message>
        <source>El script %1 es de un proyecto que este no hereda. Copie el fichero a este proyecto, cambie en él los nombres del otro, y elíjalo aquí</source>
        <translation>The script %1 belongs to a project that this one does not inherit. Copy the file to this project, change the names of the other one in it, and choose it here</translation>
    </message>
    <message>
        <source>%1, línea %2</source>
        <translation>%1, line %2</translation>
    </message>
    <message>
        <source>aquí</source>
        <translation>here</translation>
    </message>
    <message>
        <source>en la fórmula del campo %1</source>
        <translation>in the formula of the field %1</translation>
    </message>
    <message>
        <source>%1 puede cambiar sin que cambie la ficha, y el total no sería la suma. Guarde su valor en un campo, y sume ese campo</source>
        <translation>%1 can change while the record stays as it is, and the total would not be the sum. Store its value in a field, and add up that field</translation>
    </message>
    <message>
        <source>%1 puede cambiar sin que cambie la ficha, y el total no sería la suma. Guarde su valor en un campo, y pregunte por ese campo</source>
        <translation>%1 can change while the record stays as it is, and the total would not be the sum. Store its value in a field, and ask for that field</translation>
    </message>
    <message>
        <source>Después de las 23:59 %1 vuelve a 0:00, y el total no sería la suma. Sume los minutos en un número, y muéstrelos con durationText()</source>
        <translation>After 23:59 %1 begins again at 0:00, and the total would not be the sum. Add up the minutes in a number, and show them by durationText()</translation>
    </message>
    <message>
        <source>Al cerrar el programa desaparecen estas fichas, que están en memoria, y lo que han sumado en el campo %1 se queda. Súmelo en una tabla en memoria</source>
        <translation>When the program is closed these records, which are in memory, are gone, and what they have added to the field %1 stays. Add it up in a table in memory</translation>
    </message>
    <message>
        <source>Puede quitar al campo %1 más de lo que tiene, y lo que falte se pierde. Ponga «Signo» a ese campo, o rechace la ficha en un trigger</source>
        <translation>It can take more from the field %1 than there is, and what is missing gets lost. Give that field a sign, or refuse the record in a trigger</translation>
    </message>
    <message>
        <source>El índice no puede leer %1: le faltarían fichas, o no estarían en su orden. Guarde su valor en un campo</source>
        <translation>The index cannot read %1: records would be missing in it, or out of order. Store its value in a field</translation>
    </message>
    <message>
        <source>El índice no puede leer %1, que es de otra ficha: le faltarían fichas, o no estarían en su orden. Guarde su valor en un campo, o haga un índice complejo</source>
        <translation>The index cannot read %1, which belongs to another record: records would be missing in it, or out of order. Store its value in a field, or make a complex index</translation>
    </message>
    <message>
        <source>%1 cambia con el tiempo, pero las fichas solo entran en el índice o salen de él cuando se guardan</source>
        <translation>%1 changes as time goes by, but records enter or leave the index only when they are stored</translation>
    </message>
    <message>
        <source>Puede dar más decimales que %1, y los que sobran se quitan sin redondear. Escriba: round(%2,%3)</source>
        <translation>It can give more decimals than %1 has, and those are cut off without rounding. Write: round(%2,%3)</translation>
    </message>
    <message>
        <source>Aquí no se puede escribir: su extensión de ficha no lo permite. Marque en ella las altas y modificaciones.</source>
        <translation>Nothing can be written here: its record extension does not allow it. Check additions and modifications there.</translation>
    </message>
    <message>
        <source>Nadie lo lee, y el cambio se hace igual. Para rechazarlo, ponga detrás «%1»</source>
        <translation>Nobody reads it, and the change is made all the same. To refuse it, put &quot;%1&quot; behind</translation>
    </message>
    <message>
        <source>De %1 se ve solo el número. Para que se vea el nombre escriba: #%2.%3</source>
        <translation>Only the number of %1 is shown. To show the name write: #%2.%3</translation>
    </message>
    <message>
        <source>Puede dar más decimales que el campo %1, y el total no sería la suma de lo que se ve. Escriba %2: round(%3,%4)</source>
        <translation>It can give more decimals than the field %1 has, and the total would not be the sum of what people see. Write %2: round(%3,%4)</translation>
    </message>
    <message>
        <source>Aquí no hace nada</source>
        <translation>Does nothing here</translation>
    </message>
    <message>
        <source>Esto lo hace el servidor, que no tiene este comando: se lo salta, y sigue como si lo hubiera hecho. Ejecute el proceso en modo local</source>
        <translation>This is done by the server, which does not have this command: it leaves it out, and goes on as if it had been done. Run the process in local mode</translation>
    </message>
    <message>
        <source>Quien está en %1 se puede eliminar, o recibir otro código, sin que lo sigan las fichas que no cumplen la condición: serían de quien tenga ese código después. Haga otro índice por %1, sin condición</source>
        <translation>Whoever is in %1 can be deleted, or get another code, and records that do not meet the condition stay behind: they would belong to whoever has that code next. Make another index by %1, without a condition</translation>
    </message>
    <message>
        <source>Quien está en %1 se puede eliminar, o recibir otro código, sin que lo sigan estas fichas. Ponga %2, del que depende, como parte anterior</source>
        <translation>Whoever is in %1 can be deleted, or get another code, and these records stay behind. Put %2, on which it depends, as the part before it</translation>
    </message>
    <message>
        <source>Una parte no tiene longitud: todas las fichas tendrían en ella el mismo valor</source>
        <translation>A part has no length: all records would have the same value in it</translation>
    </message>
    <message>
        <source>%1 se calcula, y no entra en la clave: todas las fichas tendrían en ella el mismo valor. Ponga esa parte en modo &quot;Fórmula&quot;</source>
        <translation>%1 is computed, and does not enter the key: all records would have the same value in it. Set that part to the mode &quot;Formula&quot;</translation>
    </message>
    <message>
        <source>Las %1 primeras partes han de ser del mismo tipo</source>
        <translation>The first %1 parts have to be of the same type</translation>
    </message>
    <message>
        <source>números</source>
        <translation>numbers</translation>
    </message>
    <message>
        <source>fechas</source>
        <translation>dates</translation>
    </message>
    <message>
        <source>horas</source>
        <translation>times</translation>
    </message>
    <message>
        <source>fechas con hora</source>
        <translation>dates with a time</translation>
    </message>
    <message>
        <source>textos</source>
        <translation>texts</translation>
    </message>
    <message>
        <source>Lo de una extensión se escribe en su formulario.</source>
        <translation>What belongs to an extension is written in its own form.</translation>
    </message>
    <message>
        <source>No se puede buscar por «%1»: le falta un índice en %2.</source>
        <translation>One cannot search by «%1»: it has no index in %2.</translation>
    </message>
    <message>
        <source>Aquí no se puede escribir: es de otra ficha, y se escribe en la suya.</source>
        <translation>Nothing can be written here: it belongs to another record, and is written in that.</translation>
    </message>
    <message>
        <source>Aquí no se puede escribir: se calcula.</source>
        <translation>Nothing can be written here: it is calculated.</translation>
    </message>
    <message>
        <source>Si solo se muestra, ponga 0 en «Condición de activo»</source>
        <translation>If it is only shown, put 0 into «Condition for being active»</translation>
    </message>
    <message>
        <source>La tecla Intro pulsa este botón, el último de los que guardan, y no todos hacen lo mismo. Ponga «Botón por defecto» en el que deba pulsar</source>
        <translation>The Return key presses this button, the last of those that store, and they do not all do the same. Set «Default button» in the one that it is to press</translation>
    </message>
    <message>
        <source>%1 guarda %2, y este editor es para %3: lo que se escriba se guardará de otra manera, o no se guardará. Cambie el editor</source>
        <translation>%1 holds %2, and this editor is for %3: what people write will be stored as something else, or not at all. Change the editor</translation>
    </message>
    <message>
        <source>Si solo se muestra, quítele «Editable cuerpo»</source>
        <translation>If it is only shown, take «Editable body» off</translation>
    </message>
    <message>
        <source>Si solo se muestra, ponga «Ninguno» como editor</source>
        <translation>If it is only shown, choose «None» as its editor</translation>
    </message>
    <message>
        <source>Si solo se muestra, ponga 1 en «Sólo lectura»</source>
        <translation>If it is only shown, put 1 into «Read only»</translation>
    </message>
    <message>
        <source>Una fecha con hora menos una fecha da segundos, y aquí se compara con días. Ponga la primera en toDate(), o cuente los minutos con minutesBetween()</source>
        <translation>A date with a time less a date gives seconds, and here it is compared with days. Put the first one into toDate(), or count the minutes with minutesBetween()</translation>
    </message>
    <message>
        <source>A una fecha con hora se le suman segundos, y aquí solo queda el día. Para sumar días ponga la fecha en toDate()</source>
        <translation>To a date with a time seconds are added, and here only the day remains. To add days put the date into toDate()</translation>
    </message>
    <message>
        <source>A una fecha con hora se le suman segundos, pero se le restan días. Para ir hacia atrás use addTime() con horas o minutos negativos</source>
        <translation>To a date with a time seconds are added, but days are taken from it. To go back use addTime() with negative hours or minutes</translation>
    </message>
    <message>
        <source>Aquí solo se puede decir sí o no, y el campo se elige de una lista. Elija «ComboBox»</source>
        <translation>Here people can only say yes or no, and the field is chosen from a list. Choose “ComboBox”</translation>
    </message>
    <message>
        <source>Una fecha con hora se compara aquí con las 0:00 de un día, y el resto de ese día queda fuera. Ponga la primera en toDate()</source>
        <translation>A date with a time is compared here with 0:00 of a day, and the rest of that day is left out. Put the first one into toDate()</translation>
    </message>
    <message>
        <source>Una fecha con hora se compara aquí con esa hora de hoy, y mañana dará otra cosa. Ponga la primera en toTime()</source>
        <translation>A date with a time is compared here with that time of today, and tomorrow it will give something else. Put the first one into toTime()</translation>
    </message>
    <message>
        <source>%1 está en la memoria de cada usuario, y esto lo hace el servidor, que no la ve. Ejecute el proceso en modo local</source>
        <translation>%1 is in the memory of each user, and this is done by the server, which does not see it. Run the process in local mode</translation>
    </message>
    <message>
        <source>%1 está en la memoria de cada usuario, y esto lo hace el servidor, que no la ve. Guarde su valor en un campo, y use ese campo</source>
        <translation>%1 is in the memory of each user, and this is done by the server, which does not see it. Store its value in a field, and use that field</translation>
    </message>
    <message>
        <source>Un total no se lleva a la ficha siguiente: no se suma nada. Léalo de la anterior con una fórmula</source>
        <translation>A total is not carried on to the next record: nothing is added. Read it from the previous one with a formula</translation>
    </message>
    <message>
        <source>El campo guarda números, y esto da una fecha</source>
        <translation>The field holds numbers, and this gives a date</translation>
    </message>
    <message>
        <source>Un subinforme no se imprime. Ponga sus líneas en una sección</source>
        <translation>A subreport is not printed. Put its lines into a section</translation>
    </message>
    <message>
        <source>%1 puede cambiar sin que cambie esta ficha, y el enlace seguiría llevando adonde llevaba. Guarde su valor en un campo, que puede ser un enlace «Maestro», y use ese campo</source>
        <translation>%1 may change without a change of this record, and the link would still lead where it led. Keep its value in a field, which may be a “Master” link, and use that field</translation>
    </message>
    <message>
        <source>Falta la fórmula de %1: el enlace solo encuentra fichas que no tienen nada ahí. Si es lo que quiere, escriba &quot;&quot;</source>
        <translation>The formula of %1 is missing: the link only finds records that have nothing there. If that is meant, write &quot;&quot;</translation>
    </message>
    <message>
        <source>La variable %1 guarda texto, y aquí se compara como fecha. Elija «%2» en las propiedades de la variable</source>
        <translation>The variable %1 holds text, and is compared as a date here. Choose «%2» in the properties of the variable</translation>
    </message>
    <message>
        <source>Esta ficha no se guarda. Añada detrás «%1» con el mismo nombre, %2</source>
        <translation>This record is not stored. Add «%1» after it, with the same name, %2</translation>
    </message>
    <message>
        <source>«%1» no guarda lo que cambia «%2». Cámbielo dentro de «%3», y eso dentro de «%4» con el código de la ficha</source>
        <translation>«%1» does not store what «%2» changes. Change it inside «%3», and put that into «%4» with the code of the record</translation>
    </message>
    <message>
        <source>«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3» para cambiar la ficha elegida, o «%4» para cambiar todas las de la lista</source>
        <translation>«%1» does not store what «%2» changes. Put «%3» in its place to change the chosen record, or «%4» to change all of the list</translation>
    </message>
    <message>
        <source>«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3»</source>
        <translation>«%1» does not store what «%2» changes. Put «%3» in its place</translation>
    </message>
    <message>
        <source>«%1» elimina la ficha después de «%2», y el cambio se va con ella. Para guardarla cambiada, ponga en su lugar «%3»</source>
        <translation>«%1» deletes the record after «%2», and the change goes with it. To store the changed record, put «%3» in its place</translation>
    </message>
    <message>
        <source>%1() tiene aquí el valor de una sola ficha. El de todas lo da un «Cálculo» del informe, en modo «Acumulado» si se suma: ponga aquí su variable</source>
        <translation>%1() has the value of a single record here. That of all is given by a «Calculation» of the report, in the mode «Accumulated» for a sum: put its variable here</translation>
    </message>
    <message>
        <source>%1 cambia una copia de la lista, y la de aquí se queda como estaba. Póngale «Tabla destino», «Lista» en «Destino» y al final una línea «%2»: la lista cambiada estará en el bloque de «%3»</source>
        <translation>%1 changes a copy of the list, and the one here stays as it was. Give it a «Target table», «List» as its «Target», and «%2» as its last line: the changed list will be in the block of «%3»</translation>
    </message>
    <message>
        <source>Así %1 cambia una copia de la ficha, que nadie guarda. Elija «%2»</source>
        <translation>In this way %1 changes a copy of the record, which nobody stores. Choose «%2»</translation>
    </message>
    <message>
        <source>Esto no hace nada: detrás nadie usa la lista</source>
        <translation>This does nothing: nobody uses the list afterwards</translation>
    </message>
    <message>
        <source>Ponga «Ficha» en su «Origen»</source>
        <translation>Choose «Record» as its «Origin»</translation>
    </message>
    <message>
        <source>%1 es para una lista de %2, que aquí no hay.</source>
        <translation>%1 is for a list of %2, and there is none here.</translation>
    </message>
    <message>
        <source>%1 es para una ficha de %2, que aquí no hay.</source>
        <translation>%1 is for a record of %2, and there is none here.</translation>
    </message>
    <message>
        <source>Ponga un proceso sin «Tabla asociada»</source>
        <translation>Choose a process without an «Associated table»</translation>
    </message>
    <message>
        <source>Ponga antes una búsqueda, o un proceso sin «Tabla asociada», que la cargue y la entregue</source>
        <translation>Put a search before it, or a process without an «Associated table», that loads it and hands it over</translation>
    </message>
    <message>
        <source>Ponga un proceso de %1, con «Ficha» en su «Origen»</source>
        <translation>Choose a process of %1, with «Record» as its «Origin»</translation>
    </message>
    <message>
        <source>Ponga antes un proceso de %1, con «Ficha» en su «Origen», que la cargue y la entregue</source>
        <translation>Put a process of %1 before it, with «Record» as its «Origin», that loads it and hands it over</translation>
    </message>
    <message>
        <source>Meta esta línea en «%1»</source>
        <translation>Put this line into «%1»</translation>
    </message>
    <message>
        <source>Meta esta línea en «%1» para la ficha elegida, o en «%2» para todas las de la lista</source>
        <translation>Put this line into «%1» for the chosen record, or into «%2» for all those of the list</translation>
    </message>
    <message>
        <source>Meta esta línea en «%1», y eso en «%2» con el código de la ficha</source>
        <translation>Put this line into «%1», and that into «%2» with the code of the record</translation>
    </message>
    <message>
        <source>. O cambie el «Origen» del proceso</source>
        <translation>. Or change the «Origin» of the process</translation>
    </message>
    <message>
        <source>%1 no cambia ni muestra nada. Para ver lo que carga, elija el comando «%2», y detrás del proceso una lista</source>
        <translation>%1 neither changes nor shows anything. To see what it loads, choose the command «%2», and a list behind the process</translation>
    </message>
    <message>
        <source>%1 no cambia ni muestra nada. Para ver lo que carga, póngale «Tabla destino», «Lista» en «Destino» y al final una línea «%2». Y aquí, como objeto siguiente, una lista, que se abrirá</source>
        <translation>%1 neither changes nor shows anything. To see what it loads, give it a «Target table», «List» as its «Target», and «%2» as its last line. And here, as the next object, a list, which will open</translation>
    </message>
    <message>
        <source>Nadie ve lo que encuentra %1. Ponga como objeto siguiente una lista o un formulario, que lo muestre</source>
        <translation>Nobody sees what %1 finds. Add a list or a form as the next object, which shows it</translation>
    </message>
    <message>
        <source>Quien está en %1 se puede eliminar, o recibir otro código, sin que lo sigan estas fichas. Haga un índice que empiece por %2: elija este campo y «Nuevo índice del campo»</source>
        <translation>Who is in %1 can be deleted, or get another code, and these records do not follow. Make an index that begins with %2: choose this field and «New index of the field»</translation>
    </message>
    <message>
        <source>Esto no ocurre nunca: elija aquí el botón</source>
        <translation>This never happens: choose the button here</translation>
    </message>
    <message>
        <source>Esto no ocurre nunca: %1 no es un botón. Elija «%2»</source>
        <translation>This never happens: %1 is no button. Choose «%2»</translation>
    </message>
    <message>
        <source>%1 cambia una copia de la lista, y la que se ve se queda como estaba. Póngale «Tabla destino», «Lista» en «Destino» y al final una línea «%2». Y aquí, como objeto siguiente, una lista, que se abrirá</source>
        <translation>%1 changes a copy of the list, and the one on the screen stays as it was. Give it a «Target table», «List» as its «Target», and «%2» as its last line. And here, as the next object, a list, which will open</translation>
    </message>
    <message>
        <source>Meta sus líneas en «%1», y eso en «%2» con el código de la ficha</source>
        <translation>Put its lines into «%1», and that into «%2» with the code of the record</translation>
    </message>
    <message>
        <source>Para las listas, ponga aquí otro proceso, con «Lista» en su «Origen», que ejecute este con «%1» dentro de «%2»</source>
        <translation>For lists, put another process here, with «List» as its «Origin», which runs this one with «%1» inside «%2»</translation>
    </message>
    <message>
        <source>Para las listas, ponga «Lista» en su «Origen» y meta sus líneas en «%1». Para un formulario, haga en él un botón con el comando «Ejecutar proceso»</source>
        <translation>For lists, choose «List» as its «Origin», and put its lines into «%1». For a form, make a button in it with the command «Run process»</translation>
    </message>
    <message>
        <source>%1 cambia una copia de la ficha, que nadie guarda. %2</source>
        <translation>%1 changes a copy of the record, which nobody stores. %2</translation>
    </message>
    <message>
        <source>%1 guarda el código de lo elegido, y no su nombre. Escriba &quot;%2&quot; en lugar de &quot;%3&quot;</source>
        <translation>%1 holds the code of what is chosen, and not its name. Write &quot;%2&quot; instead of &quot;%3&quot;</translation>
    </message>
    <message>
        <source>%1 no toma todos los valores que aquí recibe. Elija en las propiedades de la función, desde «Parámetro %2», las variables para los que faltan</source>
        <translation>%1 does not take all values that it gets here. In the properties of the function choose, from «Parameter %2» on, the variables for those that are left</translation>
    </message>
    <message>
        <source>Sin campo</source>
        <translation>Without a field</translation>
    </message>
    <message>
        <source>Sin fórmula, y así da 0. Si es lo que quiere, escriba 0, o &quot;&quot; para que no haya nada</source>
        <translation>Without a formula, which gives 0. If that is meant, write 0, or &quot;&quot; for nothing at all</translation>
    </message>
    <message>
        <source>Sin nombre</source>
        <translation>Without a name</translation>
    </message>
    <message>
        <source>Quien elija el ítem %1 de %2 guardará %3, que es otro: cabe un solo carácter. Dé otro código a ese ítem o, si hacen falta más de 35, cree una tabla con ellos y enlácela aquí</source>
        <translation>Who chooses item %1 of %2 will store %3, which is another one: there is room for one character. Give that item another code or, if more than 35 are needed, make a table of them and link it here</translation>
    </message>
    <message>
        <source>No encuentra ninguna ficha: le falta la posición. 1 es la primera, sysListSize la última</source>
        <translation>Finds no record: the position is missing. 1 is the first one, sysListSize the last one</translation>
    </message>
    <message>
        <source>%1 cambia cuando se intercala otra ficha, y el total no sería la suma. En la tabla del total, lea la primera y la última con enlaces «Singular de plural por índice», y réstelas en un campo de fórmula</source>
        <translation>%1 changes when another record is put in between, and the total would not be the sum. In the table of the total, read the first and the last one by links «Singular of a plural by index», and subtract them in a formula field</translation>
    </message>
    <message>
        <source>Las fechas no se suman. «Valor absoluto» guarda la de la última ficha que se guarde; la más reciente se lee con un enlace «Singular de plural por índice»</source>
        <translation>Dates are not added up. «Absolute value» keeps that of the record stored last; the latest one is read by a link «Singular of a plural by index»</translation>
    </message>
    <message>
        <source>Una inserción no hace nada. Para que se vea la acción, añádala a un menú o a una barra de herramientas</source>
        <translation>An insertion does nothing. To show the action, add it to a menu or toolbar</translation>
    </message>
    <message>
        <source>Una inserción no muestra nada. Para ver este formulario dentro de otro, elíjalo allí en una pestaña o en una «Vista de datos»</source>
        <translation>An insertion shows nothing. To see this form within another one, choose it there in a tab or a data view</translation>
    </message>
    <message>
        <source>«%1» no escribe en %2: los textos largos, dibujos y ficheros se guardan aparte de la ficha. Ponga en su lugar «%3»</source>
        <translation>«%1» does not write into %2: long texts, pictures and files are kept beside the record. Use «%3» instead</translation>
    </message>
    <message>
        <source>No se puede escribir en ninguna columna, y las filas nuevas se pierden. Ponga «Editable cuerpo» en las que se escriban, o quite aquí «Editable»</source>
        <translation>Nobody can write in any column, and new rows are lost. Set «Editable body» where people write, or take away «Editable» here</translation>
    </message>
    <message>
        <source>. Para una lista, cree un proceso de %1, con «Ficha» en su «Origen», «Lista» en su «Destino» y lo que muestra en «Tabla destino», y en él una línea «%2» con «%3» dentro. Elíjalo aquí, y la lista en «Objeto 2»</source>
        <translation>. For a list, make a process of %1, with «Record» as its «Origin», «List» as its «Target» and what it shows as «Target table», and in it a line «%2» with «%3» inside. Choose it here, and the list in «Object 2»</translation>
    </message>
    <message>
        <source>No suma nada: le falta un componente con el campo de la otra ficha que cambia. Con la actualización elegida, añádalo en el panel «Partes»</source>
        <translation>Adds up nothing: a component with the field of the other record that changes is missing. Choose the update, and add it in the panel «Parts»</translation>
    </message>
    <message>
        <source>%1 no se puede ver dentro de sí mismo. Elija otro objeto</source>
        <translation>%1 cannot be seen within itself. Choose another object</translation>
    </message>
    <message>
        <source>La ficha nueva empieza en %1 con lo que suma la otra (%2), y lo suyo se añade a eso. Quítelo del tubo</source>
        <translation>The new record begins in %1 with the sum of the other one (%2), and its own is added to that. Take it out of the pipe</translation>
    </message>
    <message>
        <source>La copia empieza en %1 con lo que suma la otra ficha (%2), y lo suyo se añade a eso. Antes de su «Alta de ficha», póngalo a 0 dentro de «Procesar ficha en memoria»</source>
        <translation>The copy begins in %1 with the sum of the other record (%2), and its own is added to that. Before its «New record», set it to 0 within «Process a record in memory»</translation>
    </message>
    <message>
        <source>Las horas cuentan en segundos. Escriba %1 en lugar de %2</source>
        <translation>Hours count in seconds. Write %1 instead of %2</translation>
    </message>
    <message>
        <source>%1 vale 1 o 0, y aquí una palabra cuenta como 0. Escriba 1 en lugar de &quot;%2&quot;</source>
        <translation>%1 is 1 or 0, and here a word counts as 0. Write 1 instead of &quot;%2&quot;</translation>
    </message>
    <message>
        <source>Nadie lo lee, y el cambio se hace igual. Para rechazarlo, hágalo en un trigger «Anterior»</source>
        <translation>Nobody reads it, and the change is made all the same. To refuse it, do this in a trigger «Before»</translation>
    </message>
    <message>
        <source>Hágalo en el trigger «%1»</source>
        <translation>Do it in the trigger «%1»</translation>
    </message>
    <message>
        <source>Elija para %1 un tipo de fórmula, o hágalo en el trigger «%2»</source>
        <translation>Choose a formula type for %1, or do it in the trigger «%2»</translation>
    </message>
    <message>
        <source>El de otra ficha se guarda antes de este bloque en una variable, con «%1»</source>
        <translation>That of another record is kept in a variable before this block, with «%1»</translation>
    </message>
    <message>
        <source>%1 se calcula, y no toma otro valor. Quítelo de aquí, o cambie el tipo del campo</source>
        <translation>%1 is computed, and takes no other value. Take it away here, or change the type of the field</translation>
    </message>
    <message>
        <source>%1 no recibe nada así: un dibujo o un fichero solo se copia de otro campo, no de una variable ni de un cálculo. Ponga solo el camino hasta ese campo, como #ENLACE.%1</source>
        <translation>%1 gets nothing this way: a picture or file is copied from another field only, not from a variable or a calculation. Write nothing but the path to that field, such as #ENLACE.%1</translation>
    </message>
    <message>
        <source>Quítelo de aquí</source>
        <translation>Take it away here</translation>
    </message>
    <message>
        <source>La ficha nueva aún no tiene código, y aquí no lo da. %1</source>
        <translation>The new record has no code yet, and gives none here. %1</translation>
    </message>
    <message>
        <source>No cambia nada: el código sigue siendo el de una ficha de %1. Vuelva a elegir %1 o, si ha de ser otra, cree una tabla nueva</source>
        <translation>Changes nothing: the code is still that of a record of %1. Choose %1 again or, if it is to be another one, make a new table</translation>
    </message>
    <message>
        <source>Al instalar no recibe nada: es calculado, un total, o se guarda aparte de la ficha, como los textos largos y los dibujos</source>
        <translation>Gets nothing when installed: it is computed, a total, or kept beside the record, as long texts and pictures are</translation>
    </message>
    <message>
        <source>Escriba el identificador del campo que tenía el valor, o una fórmula</source>
        <translation>Write the identifier of the field that had the value, or a formula</translation>
    </message>
    <message>
        <source>Delante de este + hay un número, y &quot;%1&quot; se pierde. Ponga el número en toText()</source>
        <translation>There is a number before this +, and &quot;%1&quot; is lost. Put the number into toText()</translation>
    </message>
    <message>
        <source>No encuentra ninguna ficha de %1, que no tiene código. Llame ID al campo por el que se distinguen</source>
        <translation>It finds no record of %1, which has no code. Call the field by which they differ ID</translation>
    </message>
    <message>
        <source>Elija el enlace a %1: sin él no encuentra ninguna ficha de %2, que se numeran por cada una de %1</source>
        <translation>Choose the link to %1: without it, it finds no record of %2, which are numbered for each one of %1</translation>
    </message>
    <message>
        <source>No encuentra ninguna ficha: %1 no es de clave única</source>
        <translation>It finds no record: %1 has no unique keys</translation>
    </message>
    <message>
        <source>Falta el índice ID: elija el campo ID y «Nuevo índice del campo». Por él se encuentran las fichas desde los enlaces, y se sabe qué códigos están cogidos</source>
        <translation>The index ID is missing: choose the field ID and «New index of the field». By it links find the records, and codes that are taken are known</translation>
    </message>
    <message>
        <source>El índice ID ha de ser de clave única, con %1 completo y nada más, y sin condición que lea otro campo: si no, los enlaces no encuentran estas fichas, o dos reciben el mismo código</source>
        <translation>The index ID must have unique keys, with the whole of %1 and nothing else, and no condition that reads another field: otherwise links do not find these records, or two get the same code</translation>
    </message>
    <message>
        <source>Quien se dé de alta después que estas fichas no las tendrá en sus totales. Haga un índice que empiece por %1, sin condición: elija este campo y «Nuevo índice del campo»</source>
        <translation>Whoever is added after these records will not have them in his totals. Make an index that begins with %1, without a condition: choose this field and «New index of the field»</translation>
    </message>
    <message>
        <source>%1 tomaría el día en que alguien guarda la ficha. Escriba también cuál, como en dateTime(fecha,%2)</source>
        <translation>%1 would take the day on which somebody stores the record. Write which one it is, too, as in dateTime(date,%2)</translation>
    </message>
    <message>
        <source>No acaba nunca, porque %1 no cambia. Escriba aquí cuánto, como 1 o -1</source>
        <translation>It never ends, as %1 does not change. Write here by how much, such as 1 or -1</translation>
    </message>
    <message>
        <source>Aquí hay una fecha sin comillas, que se calcula como una cuenta. Escríbala entre comillas, como &quot;31/12/2027&quot;</source>
        <translation>A date stands here without quotation marks, and is taken for a calculation. Write it in quotation marks, as in &quot;2027-12-31&quot;</translation>
    </message>
    <message>
        <source>Escriba las horas entre comillas, como &quot;8:30&quot;</source>
        <translation>Write times in quotation marks, as in &quot;8:30&quot;</translation>
    </message>
    <message>
        <source>Escriba los números sin puntos de millares, como 1000000</source>
        <translation>Write numbers without marks for thousands, as in 1000000</translation>
    </message>
    <message>
        <source>Escriba los decimales con un punto, como 1.21</source>
        <translation>Write decimals with a point, as in 1.21</translation>
    </message>
    <message>
        <source>% da aquí el resto de una división. Para un porcentaje divida entre 100, como en #TOTAL*21/100</source>
        <translation>% gives the remainder of a division here. For a percentage divide by 100, as in #TOTAL*21/100</translation>
    </message>
    <message>
        <source>Un campo entre comillas es solo un texto. Escríbalo sin ellas</source>
        <translation>A field in quotation marks is nothing but a text. Write it without them</translation>
    </message>
    <message>
        <source>Aquí hace falta una fecha, y no un número. Escríbala entre comillas, como &quot;31/12/2027&quot;, o compare year() o month() de la otra</source>
        <translation>A date is needed here, not a number. Write it in quotation marks, as in &quot;2027-12-31&quot;, or compare year() or month() of the other one</translation>
    </message>
    <message>
        <source>Esa fecha no existe, o no se escribe así. Escríbala como &quot;31/12/2027&quot;. El día de hoy es today()</source>
        <translation>That date does not exist, or is not written like this. Write it as &quot;2027-12-31&quot;. The present day is today()</translation>
    </message>
    <message>
        <source>Esa hora no existe, o no se escribe así. Escríbala como &quot;8:30&quot;</source>
        <translation>That time does not exist, or is not written like this. Write it as &quot;8:30&quot;</translation>
    </message>
    <message>
        <source>Con un texto delante se compara letra a letra. Ponga delante la fecha o la hora, y detrás el texto</source>
        <translation>With a text in front, letters are compared. Put the date or time in front, and the text behind it</translation>
    </message>
    <message>
        <source>Para contar días desde una fecha escrita póngala en toDate(), como en toDate(&quot;31/12/2027&quot;)+30</source>
        <translation>To count days from a date that you write, put it into toDate(), as in toDate(&quot;2027-12-31&quot;)+30</translation>
    </message>
    <message>
        <source>Delante hay una fecha o una hora, y el texto se pierde. Los meses se suman con addMonths(), y las horas con addTime(). Para unir textos empiece por &quot;&quot;+</source>
        <translation>A date or time stands in front, and the text is lost. Months are added by addMonths(), hours by addTime(). To join texts begin with &quot;&quot;+</translation>
    </message>
    <message>
        <source>A una hora se le suman segundos. Para minutos u horas use addTime()</source>
        <translation>What is added to a time are seconds. For minutes or hours use addTime()</translation>
    </message>
    <message>
        <source>Una hora menos otra da segundos. Use minutesBetween(), que da minutos</source>
        <translation>A time minus another one gives seconds. Use minutesBetween(), which gives minutes</translation>
    </message>
    <message>
        <source>El punto separa los decimales: 5.000 es 5. Escriba los millares sin él, como 5000</source>
        <translation>The point separates decimals: 5.000 is 5. Write thousands without it, as in 5000</translation>
    </message>
    <message>
        <source>Aquí hace falta un texto, y un número pierde los ceros de delante. Escríbalo entre comillas, como &quot;08001&quot;</source>
        <translation>A text is needed here, and a number loses the zeros in front. Write it in quotation marks, as in &quot;08001&quot;</translation>
    </message>
    <message>
        <source>Aquí hace falta un número. Escríbalo sin comillas, y los decimales con un punto, como 1.21</source>
        <translation>A number is needed here. Write it without quotation marks, and decimals with a point, as in 1.21</translation>
    </message>
    <message>
        <source>La coma separa los valores de una función. Escriba los decimales con un punto, como 1.21</source>
        <translation>The comma separates the values of a function. Write decimals with a point, as in 1.21</translation>
    </message>
    <message>
        <source>upper() da mayúsculas y lower() minúsculas, y así nunca es igual. Para no distinguirlas use sameText()</source>
        <translation>upper() gives capitals and lower() small letters, so that this is never equal. To make no difference between them use sameText()</translation>
    </message>
    <message>
        <source>Lo que da una comparación es 1 o 0. Escriba dos enteras, como en 18&lt;=#EDAD&amp;#EDAD&lt;=65, o use between()</source>
        <translation>What a comparison gives is 1 or 0. Write two whole ones, as in 18&lt;=#EDAD&amp;#EDAD&lt;=65, or use between()</translation>
    </message>
    <message>
        <source>Los textos se unen con +. &amp; pregunta si se cumplen dos condiciones</source>
        <translation>Texts are joined by +. &amp; asks whether two conditions hold</translation>
    </message>
    <message>
        <source>A cada lado de &amp; y de | va una comparación entera, como en #MES=4|#MES=5. También puede usar isOneOf()</source>
        <translation>On each side of &amp; and | there is a whole comparison, as in #MES=4|#MES=5. You can also use isOneOf()</translation>
    </message>
    <message>
        <source>Esto se cumple siempre: el campo es distinto de uno o del otro. Ponga &amp; en lugar de |</source>
        <translation>This always holds: the field differs from one or the other. Put &amp; in place of |</translation>
    </message>
    <message>
        <source>Esto no se cumple nunca: el campo no puede ser igual a los dos. Ponga | en lugar de &amp;</source>
        <translation>This never holds: the field cannot be equal to both. Put | in place of &amp;</translation>
    </message>
    <message>
        <source>Escriba cada valor entre sus comillas, como en isOneOf(#CIUDAD,&quot;Madrid&quot;,&quot;Sevilla&quot;)</source>
        <translation>Write each value in its own quotation marks, as in isOneOf(#CIUDAD,&quot;Madrid&quot;,&quot;Sevilla&quot;)</translation>
    </message>
    <message>
        <source>Un enlace guarda el código de su ficha. Siga hasta lo que quiere comparar, como en #CLIENTE.NAME</source>
        <translation>A link holds the code of its record. Go on to what you want to compare, as in #CLIENTE.NAME</translation>
    </message>
    <message>
        <source>Lo que se escriba en %1 no busca nada: ningún componente lo lee. Añada uno con un índice de ese campo, o quite de %2 el control</source>
        <translation>What is written in %1 looks for nothing: no component reads it. Add one with an index of that field, or remove the control from %2</translation>
    </message>
    <message>
        <source>Su manejador no se ejecuta nunca: %1 ya atiende lo mismo. Haga en un solo manejador lo de los dos</source>
        <translation>Its handler never runs: %1 hears the same already. Do in one handler what both do</translation>
    </message>
    <message>
        <source>Si el fichero ya tenía más, su final queda detrás de lo nuevo. Elija «%1»</source>
        <translation>If the file held more before, its end stays behind what is new. Choose «%1»</translation>
    </message>
    <message>
        <source>Donde ya hay un fichero con ese nombre, este se queda y se lee otra vez la próxima. Ponga aquí una variable, y pregunte detrás por ella</source>
        <translation>Where there is a file of that name already, this one stays and is read again next time. Put a variable here, and ask for it afterwards</translation>
    </message>
    <message>
        <source>Sobresale de %1, y en el cliente no estará donde se ve aquí. Póngalo entero dentro o fuera</source>
        <translation>It sticks out of %1, and in the client it will not be where it is seen here. Put all of it inside or outside</translation>
    </message>
    <message>
        <source>%1 no guarda «%2»: quedaría en blanco. Escriba otro signo, o elija para ese campo el tipo «%3»</source>
        <translation>%1 does not keep «%2»: it would become a blank. Write another sign, or choose the type «%3» for that field</translation>
    </message>
    <message>
        <source>%1 no tiene ningún ítem con el código &quot;%2&quot;</source>
        <translation>%1 has no item with the code &quot;%2&quot;</translation>
    </message>
</context>
<context>
    <name>ZCMessageBox</name>
    <message>
        <source> ( Tiempo restante: %1 ) </source>
        <translation> ( Time left: %1 ) </translation>
    </message>
</context>
<context>
    <name>ZCProcesador</name>
    <message>
        <source>Demasiados procesos uno dentro de otro</source>
        <translation>Too many processes inside one another</translation>
    </message>
    <message>
        <source>La transacción %1 ha sido deshecha</source>
        <translation>The transaction %1 has been undone</translation>
    </message>
    <message>
        <source>fichas ocupadas por otra transacción</source>
        <translation>records held by another transaction</translation>
    </message>
    <message>
        <source>Motivo: %1</source>
        <translation>Reason: %1</translation>
    </message>
    <message>
        <source>¿Reintentar?</source>
        <translation>Try again?</translation>
    </message>
    <message>
        <source>Transacción deshecha</source>
        <translation>Transaction undone</translation>
    </message>
    <message>
        <source>El comando de instrucción no se ejecuta en este contexto: %1</source>
        <translation>The instruction&apos;s command cannot run in this context: %1</translation>
    </message>
    <message>
        <source>En segundo plano nadie puede contestar a «%1», y sin respuesta no se sigue. Si no hace falta, dé antes un valor a su variable, aunque sea 0.</source>
        <translation>In the background nobody can answer “%1”, and without an answer it does not go on. If none is needed, give its variable a value first, even 0.</translation>
    </message>
    <message>
        <source>Debug Assert. No se cumple la condición: %1</source>
        <translation>Debug Assert. The condition is not met: %1</translation>
    </message>
    <message>
        <source>Error en script: %1
%2</source>
        <translation>Error in script: %1
%2</translation>
    </message>
    <message>
        <source>El manejador de base de datos &apos;%1&apos; no ha sido inicializado</source>
        <translation>The database handle &apos;%1&apos; has not been initialised</translation>
    </message>
    <message>
        <source>Conectado correctamente</source>
        <translation>Connected successfully</translation>
    </message>
    <message>
        <source>que pase el tiempo pedido</source>
        <translation>for the requested time to pass</translation>
    </message>
    <message>
        <source>la descarga</source>
        <translation>the download</translation>
    </message>
    <message>
        <source>El script se ha cancelado</source>
        <translation>The script was cancelled</translation>
    </message>
    <message>
        <source>una orden del sistema</source>
        <translation>a command of the system</translation>
    </message>
    <message>
        <source>el programa %1</source>
        <translation>the program %1</translation>
    </message>
    <message>
        <source>Se ha dejado de esperar a %1: mientras se escribe una ficha, nadie más puede escribir. Ponga ese trabajo en un proceso en cola</source>
        <translation>No longer waiting for %1: while a record is being written, nobody else can write. Put this work into a queued process</translation>
    </message>
    <message>
        <source>Lo que ya ha salido de la aplicación (ficheros, envíos, impresos, programas) no se deshace, y saldría otra vez</source>
        <translation>What has already left the application (files, messages, printouts, programs) is not undone, and would go out again</translation>
    </message>
    <message>
        <source>que acabe un proceso</source>
        <translation>a process to end</translation>
    </message>
    <message>
        <source>Fichas que no se han guardado: %1. La primera: %2</source>
        <translation>Records that have not been stored: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Fichas que el guion ha escrito sin transacción, y no se han guardado: %1. Ábrala antes con theRoot.beginTrans(), y ciérrela con theRoot.commitTrans(). La primera: %2</source>
        <translation>Records that the script has written without a transaction, and which have not been stored: %1. Open one before with theRoot.beginTrans(), and end it with theRoot.commitTrans(). The first one: %2</translation>
    </message>
    <message>
        <source>Números que no caben en su campo, y han quedado en su máximo o en 0: %1. El primero: %2</source>
        <translation>Numbers that their field has no room for, and which have become its maximum or 0: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Textos que no cabían en su campo, y han perdido el final: %1</source>
        <translation>Texts that did not fit their field, and have lost their end: %1</translation>
    </message>
    <message>
        <source>Textos con letras que no se han podido leer: %1</source>
        <translation>Texts with letters that could not be read: %1</translation>
    </message>
    <message>
        <source>%1: no ha llegado todo lo que se ha leído.</source>
        <translation>%1: not everything that has been read has arrived.</translation>
    </message>
    <message>
        <source>Lo que había guardado antes, también con otros procesos, no se deshace. Mírelo antes de ejecutarlo otra vez</source>
        <translation>What it had stored before, also by other processes, is not undone. Look at it before you run this again</translation>
    </message>
    <message>
        <source>Textos con letras que no caben en su campo, y han quedado en blanco: %1 (%2)</source>
        <translation>Texts with letters that their field cannot hold, and that are blank now: %1 (%2)</translation>
    </message>
    <message>
        <source>Puede haber guardado algo antes con otros procesos, que no se deshace. Mírelo antes de ejecutarlo otra vez</source>
        <translation>It may have stored something before with other processes, which is not undone. Look at it before you run it again</translation>
    </message>
    <message>
        <source>No existe el fichero del script: %1</source>
        <translation>The file of the script does not exist: %1</translation>
    </message>
    <message>
        <source>Se ha cancelado antes de terminar.</source>
        <translation>It was cancelled before it had finished.</translation>
    </message>
    <message>
        <source>Lo que ya se había guardado sigue guardado.</source>
        <translation>What had been stored by then stays.</translation>
    </message>
    <message>
        <source>Fichas con otro código que el leído, porque ya lo tenía otra: %1. La primera: %2</source>
        <translation>Records with another code than the one read, which another one had already: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Enlaces con fichas que todavía no existen: %1. El primero: %2</source>
        <translation>Links to records that do not exist yet: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Números y fechas que no se han entendido como estaban escritos: %1. El primero: %2</source>
        <translation>Numbers and dates that have not been understood as they were written: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Fichas que no se han podido cambiar: %1. La primera: %2</source>
        <translation>Records that could not be changed: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Fichas que no se han podido eliminar: %1. La primera: %2</source>
        <translation>Records that could not be deleted: %1. The first one: %2</translation>
    </message>
    <message>
        <source>Lo que el servidor no puede hacer, y se ha saltado: %1. Lo primero: %2</source>
        <translation>What the server cannot do, and has left out: %1. The first thing: %2</translation>
    </message>
    <message>
        <source>%1: no se ha podido hacer todo.</source>
        <translation>%1: not everything could be done.</translation>
    </message>
    <message>
        <source>%1 está ocupada: la ha cambiado el proceso que espera a este, y aún no la ha guardado. Una función de una fórmula guarda por su cuenta, y no puede cambiar lo mismo que quien la llama. Sí puede un proceso, con «Ejecutar proceso».</source>
        <translation>%1 is busy: the process that waits for this one has changed it, and has not stored it yet. A function in a formula stores by itself, and cannot change the same as who calls it. A process can, with «Run process».</translation>
    </message>
</context>
<context>
    <name>ZCProcesadorDatosLista</name>
    <message>
        <source>Modificando %1 %2...</source>
        <translation>Changing %1 %2...</translation>
    </message>
    <message>
        <source>Leyendo %1 %2...</source>
        <translation>Reading %1 %2...</translation>
    </message>
    <message>
        <source>Ocupadas hay %1 más.</source>
        <translation>%1 more are busy.</translation>
    </message>
</context>
<context>
    <name>ZCProcesadorLista</name>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Filtrando %1 %2...</source>
        <translation>Filtering %1 %2...</translation>
    </message>
    <message>
        <source>Ordenando %1 %2...</source>
        <translation>Sorting %1 %2...</translation>
    </message>
    <message>
        <source>Separando %1 %2...</source>
        <translation>Splitting %1 %2...</translation>
    </message>
    <message>
        <source>Leyendo %1 %2...</source>
        <translation>Reading %1 %2...</translation>
    </message>
</context>
<context>
    <name>ZCProcesadorListaClient</name>
    <message>
        <source>Modificar campo en %1 %2</source>
        <translation>Modify field in %1 %2</translation>
    </message>
    <message>
        <source>«%1» no está en «%2».</source>
        <translation>&quot;%1&quot; is not in &quot;%2&quot;.</translation>
    </message>
    <message>
        <source>No se han podido modificar %1 de %2 fichas de %3</source>
        <translation>%1 of %2 records of %3 could not be modified</translation>
    </message>
    <message>
        <source>No se ha modificado ninguna de las %1 fichas de %2</source>
        <translation>None of the %1 records of %2 has been changed</translation>
    </message>
</context>
<context>
    <name>ZCRunTablaMemClient</name>
    <message>
        <source>Código submaestro desbordado en tabla en memoria: Tabla=%1 Maestro=%2</source>
        <translation>Submaster code overflow in a table in memory: Table=%1 Master=%2</translation>
    </message>
    <message>
        <source>Código desbordado en tabla en memoria: %1</source>
        <translation>Code overflow in a table in memory: %1</translation>
    </message>
</context>
<context>
    <name>ZCScriptEngineDebugger</name>
    <message>
        <source>Depurador de javascript</source>
        <translation>JavaScript debugger</translation>
    </message>
    <message>
        <source>&amp;Añadir expresión</source>
        <translation>&amp;Add expression</translation>
    </message>
    <message>
        <source>&amp;Eliminar expresión</source>
        <translation>&amp;Delete expression</translation>
    </message>
    <message>
        <source>Expresiones</source>
        <translation>Expressions</translation>
    </message>
    <message>
        <source>Expresión</source>
        <translation>Expression</translation>
    </message>
    <message>
        <source>Valor</source>
        <translation>Value</translation>
    </message>
    <message>
        <source>Error en script: %1, %2</source>
        <translation>Error in script: %1, %2</translation>
    </message>
    <message>
        <source>&amp;Terminar</source>
        <translation>&amp;End</translation>
    </message>
    <message>
        <source>Acaba el script aquí, y lo que espera por él</source>
        <translation>Ends the script here, and what waits for it</translation>
    </message>
</context>
<context>
    <name>ZCSerialPort</name>
    <message>
        <source>el dispositivo serie</source>
        <translation>the serial device</translation>
    </message>
</context>
<context>
    <name>ZCSitio</name>
    <message>
        <source>Compartida</source>
        <translation>Shared</translation>
    </message>
    <message>
        <source>Importada</source>
        <translation>Imported</translation>
    </message>
    <message>
        <source>%1 en %2</source>
        <translation>%1 in %2</translation>
    </message>
</context>
<context>
    <name>ZCSqlDataBaseRun</name>
    <message>
        <source> [plugin no disponible]</source>
        <translation> [plugin not available]</translation>
    </message>
    <message>
        <source>El driver de base de datos especificado no está disponible</source>
        <translation>The specified database driver is not available</translation>
    </message>
    <message>
        <source>No se puede abrir desde aquí: %1</source>
        <translation>It cannot be opened from here: %1</translation>
    </message>
    <message>
        <source>Comando SQL vacío</source>
        <translation>Empty SQL command</translation>
    </message>
    <message>
        <source>No existe conexión activa a ninguna base de datos</source>
        <translation>There is no active connection to a database</translation>
    </message>
    <message>
        <source>No existe ninguna instrucción SQL en ejecución</source>
        <translation>There is no SQL statement running</translation>
    </message>
    <message>
        <source>No es posible ir al primer registro de la lista si está activo el modo &apos;Solo avanzar&apos;</source>
        <translation>The first record of the list cannot be reached while the &apos;forward only&apos; mode is active</translation>
    </message>
</context>
<context>
    <name>ZCTablaRegistros</name>
    <message>
        <source>Un total sería mayor de lo que cabe en su campo.</source>
        <translation>A total would be larger than its field can hold.</translation>
    </message>
    <message>
        <source>Una ficha de %1 se suma a sí misma a través de otras.</source>
        <translation>A record of %1 adds up in itself by way of others.</translation>
    </message>
    <message>
        <source>El código nuevo ya lo tiene una ficha de %1.</source>
        <translation>A record of %1 has the new code already.</translation>
    </message>
</context>
<context>
    <name>ZCTcpBlockingSocket</name>
    <message>
        <source>el servidor %1</source>
        <translation>the server %1</translation>
    </message>
</context>
<context>
    <name>ZCZatpBlockingSocket</name>
    <message>
        <source>Conectar</source>
        <translation>Connect</translation>
    </message>
    <message>
        <source>ConectarDatos</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ConectarApp</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReConectarDatos</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReConectarApp</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Desconectar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInstanciasDatos</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInstanciasApp</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaMultiLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaBloquea</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaBloqueaLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaMultiBloqueaLee</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaAlta</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaBaja</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaModificacion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaModificacionNoSegura</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ContGetObjeto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBusca</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaLeeFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaMultiFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaMultiLeeFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaEntreLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaPorPalabras</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaPorTrozos</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TrnIni</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TrnFin</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TrnAbort</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UtilRegenAllTabla</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UtilRegenAreaDatosTabla</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Obsoleta1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UtilRegenIndicesTabla</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Obsoleta2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UtilGetInfoTabla</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>VariableGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>VariableSet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>VariableIncrementa</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ControlRefresco</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaTkEntreLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ContMultiGetObjeto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BuscaAll</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BuscaCampoIgual</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BuscaCampoLimites</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaLockLeeFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ExisteEnIndicesClaveUnica</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>IsEngancheActivo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunFuncionRemota</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoSinOrigen</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoFicha</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoLista</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetCurrentUser</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UtilRegenIndiceComplejo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaLeeFichaIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>comRunKeyBuscaLockLeeFichaIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaEntreLimitesIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaPorPalabrasIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>KeyBuscaPorTrozosIC</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TrnNumeroOperaciones</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoSinOrigenAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoFichaAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RunProcesoListaAsincrono</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TrnVuelve</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FichaDeQuien</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ValidarEnganche</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitiosCrear</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitiosCargar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioLoadDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaDatosLockAbrir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaDatosAbrir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaAppLockAbrir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaAppAbrir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaDatosGuardar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaAppGuardar</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaUnlock</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioImportarPaso1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioImportarPaso2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CajaDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SitioAdjuntarFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Refresh</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LoadFicheroAdjunto</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ConectarForImport</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInfoBase</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>UserMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OrgDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OrgAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OrgDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OrgMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GrupoDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GrupoAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GrupoGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GrupoDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GrupoMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SubredDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SubredAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SubredGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SubredDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SubredMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciasDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaDatosAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaDatosGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaDatosDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaDatosMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaAppAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaAppGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaAppDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaAppMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InfoEnganchesLoad</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CarComAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CarComGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CarComDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CarComMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RegFilesGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InfoTransaccionesLoad</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InfoTransaccionCompletaLoad</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReiniciarInstanciaDat</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReiniciarInstanciaApp</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DetenerInstancia</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReiniciarCaja</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MensajesSistemaGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstanciaResolverHerencia</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReiniciarSolucion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>InstalarSolucion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CambiarContraseña</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CheckEstadoUser</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ContinuarInstancia</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SendReceiveZMail</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CheckPermisoSolucion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetUsersByGroup</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetAllUsers</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CheckUserPassword</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetListaSoluciones</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInfoTareas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TareaAdd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TareaGet</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TareaDel</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>TareaMod</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInfoTareasDinamicas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetInfoMisTareasDinamicas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetCarpetas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetNombresCarpetas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>ReadFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>WriteFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DelFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DelFileList</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RenameFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CreaDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DelDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>RenameDir</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GetAtributosFile</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MultiOn</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MultiOff</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Run</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Dev</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Admin</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Disk</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Sys</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>El servidor ha enviado datos dañados</source>
        <translation>The server has sent damaged data</translation>
    </message>
    <message>
        <source>La petición al servidor es demasiado larga</source>
        <translation>The request to the server is too long</translation>
    </message>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>errorSocket</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCierreComando</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorComando</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorComandoDesconocido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorUsuarioPassword</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorSitioDesconocido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCajaDesconocida</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorYaExiste</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorNoExiste</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTestigoEnganche</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorNoAutorizado</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorOperacion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCajaBloqueada</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCajaSinBloquear</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorInstanciaDesconocida</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTablaDesconocida</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorIndiceDesconocido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCampoDesconocido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTransaccionDesconocida</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaOcupada</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaTieneHistoricos</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaInexistente</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaColisionCampo</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorDiscoLectura</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorDiscoEscritura</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaDirNula</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorInstanciaConEnganches</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorInstanciaBloqueada</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorUsuarioConEnganches</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTransaccionDeshechaPorFichaOcupada</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorConexionConServer</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCodigoYaExiste</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCodigoNoValido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorKeyYaExiste</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaLibre</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaRechazadoPorTrigger</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorDesconocido</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorHayCajasConInstancias</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorProceso</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorNoCoincideOrigen</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Desconocido</source>
        <translation>Unknown</translation>
    </message>
    <message>
        <source>errorNavegadorAnticuado</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorNavegadorDiferenteVersion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorInstanciaUsadaPorOtrasInstancias</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorEngancheConTareasEnCurso</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorUsuarioBloqueado</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCrearSolucion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCarpetaConDatosDeInstancias</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFichaSinModificaciones</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorFicheroConDatosDeInstancias</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTransaccionDeshechaPorOrdenExpresa</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorTransaccionFinalizada</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorInstanciaConTareasEjecutandose</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorBloquearTablas</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>errorCopiarInstancia</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>PreparaInstalacion</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>No es el certificado que aceptó para %1. Puede que alguien se haga pasar por el servidor, y no se le ha enviado nada. Pregunte al administrador si lo ha cambiado.

Aceptado (SHA-256):
%2

Ahora (SHA-256):
%3</source>
        <translation>This is not the certificate that you accepted for %1. Somebody may be posing as the server, and nothing has been sent. Ask the administrator whether it was changed.

Accepted (SHA-256):
%2

Now (SHA-256):
%3</translation>
    </message>
</context>
<context>
    <name>ZCZatpClientSocket</name>
    <message>
        <source>¡Atención! No se ha podido conectar al servidor %1</source>
        <translation>Attention! Could not connect to the server %1</translation>
    </message>
</context>
<context>
    <name>ZRegister</name>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Error desconocido</source>
        <translation>Unknown error</translation>
    </message>
    <message>
        <source>Error: No hay transacción en curso</source>
        <translation>Error: There is no transaction under way</translation>
    </message>
    <message>
        <source>Error alta</source>
        <translation>Error adding</translation>
    </message>
    <message>
        <source>Error baja</source>
        <translation>Error deleting</translation>
    </message>
    <message>
        <source>Error modificación</source>
        <translation>Error modifying</translation>
    </message>
    <message>
        <source>Error lectura</source>
        <translation>Error reading</translation>
    </message>
    <message>
        <source>Error lectura con bloqueo</source>
        <translation>Error reading with lock</translation>
    </message>
    <message>
        <source>Error dirección de ficha nula</source>
        <translation>Error: null record address</translation>
    </message>
    <message>
        <source>Error index fuera de rango</source>
        <translation>Error: index out of range</translation>
    </message>
</context>
<context>
    <name>ZSysInfo</name>
    <message>
        <source>Microsoft Windows 3.x</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 95</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 98</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows Millenium</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows basado en MS-DOS</source>
        <translation>MS-DOS based Microsoft Windows</translation>
    </message>
    <message>
        <source>Microsoft Windows NT</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 2000</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows XP</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 2003</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows Vista</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 7</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows 8.1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows basado en núcleo NT</source>
        <translation>NT core based Microsoft Windows</translation>
    </message>
    <message>
        <source>Microsoft Windows CE</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows CE .NET</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows CE 5.x</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows CE 6.x</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows basado en núleo CE</source>
        <translation>CE core based Microsoft Windows</translation>
    </message>
    <message>
        <source>OS X 9.x</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.0 (Cheetah)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.1 (Puma)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.2 (Jaguar)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.3 (Panther)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.4 (Tiger)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.5 (Leopard)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.6 (Snow Leopard)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.7 (Lion)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.8 (Mountain Lion)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.9 (Mavericks)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X 10.10 (Yosemite)</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Basado en OS X</source>
        <translation>OS X based</translation>
    </message>
    <message>
        <source>Embedded Linux</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Aix</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BSD 4.4</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Unixware7, OpenUnix 8</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>BSD</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Cygwin</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>DG/UX</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Dynix/ptx</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>FreeBSD</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>HP-UX</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>GNU Hurd</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SGI Irix</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Linux</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>LynxOS</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>NetBSD</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OpenBSD</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>XFree - OS/2</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>HP Tru64</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>QNX RTP 6.1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>QNX</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Relian Unix</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>SCO OpenServer 5</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Sun Solaris</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Dec Ultrix</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Unix BDS/SYSV</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Sistema basado en X11</source>
        <translation>X11 based system</translation>
    </message>
    <message>
        <source>iOS</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 4.3</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 5.0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 5.1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 6.0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 6.1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 7.0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 7.1</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS 8.0</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Basado en iOS</source>
        <translation>iOS based</translation>
    </message>
    <message>
        <source>OS X Based</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>iOS Based</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MS-DOS based</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>NT Based</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>CE Based</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>OS X</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Microsoft Windows</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>X11</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>Plataforma desconocida</source>
        <translation>Unknown platform</translation>
    </message>
    <message>
        <source>Subplataforma desconocida</source>
        <translation>Unknown subplatform</translation>
    </message>
    <message>
        <source>Sistema desconocido</source>
        <translation>Unknown system</translation>
    </message>
    <message>
        <source>Todas las plataformas</source>
        <translation>All platforms</translation>
    </message>
</context>
<context>
    <name>ZTarea</name>
    <message>
        <source>Copia completa</source>
        <translation>Full copy</translation>
    </message>
    <message>
        <source>Copia sin herencia</source>
        <translation>Copy without inheritance</translation>
    </message>
    <message>
        <source>Copia del sistema</source>
        <translation>System copy</translation>
    </message>
    <message>
        <source>Ejecutar proceso</source>
        <translation>Run process</translation>
    </message>
    <message>
        <source>Una sola vez</source>
        <translation>Once only</translation>
    </message>
    <message>
        <source>Semanal</source>
        <translation>Weekly</translation>
    </message>
    <message>
        <source>Mensual</source>
        <translation>Monthly</translation>
    </message>
    <message>
        <source>Periódico</source>
        <translation>Periodic</translation>
    </message>
</context>
<context>
    <name>mapDockPosicion</name>
    <message>
        <source>Arriba</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
</context>
</TS>
