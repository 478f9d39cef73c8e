<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en" sourcelanguage="es">
<context>
    <name>EditorAtributoNCReport</name>
    <message>
        <source>Sin indicar</source>
        <translation>Not set</translation>
    </message>
    <message>
        <source>Elegir un color</source>
        <translation>Choose a colour</translation>
    </message>
    <message>
        <source>Izquierdo, superior, derecho e inferior, en milímetros</source>
        <translation>Left, top, right and bottom, in millimetres</translation>
    </message>
</context>
<context>
    <name>NCReport</name>
    <message>
        <source>No se puede leer %1: %2</source>
        <translation>Cannot read %1: %2</translation>
    </message>
    <message>
        <source>es demasiado grande</source>
        <translation>it is too big</translation>
    </message>
    <message>
        <source>El informe no tiene salida</source>
        <translation>The report has no output</translation>
    </message>
    <message>
        <source>No se encuentra la impresora %1</source>
        <translation>The printer %1 cannot be found</translation>
    </message>
    <message>
        <source>Previsualización</source>
        <translation>Preview</translation>
    </message>
    <message>
        <source>Página %1 de %2</source>
        <translation>Page %1 of %2</translation>
    </message>
</context>
<context>
    <name>NCReportDef</name>
    <message>
        <source>&lt;%1&gt; no tiene el atributo %2</source>
        <translation>&lt;%1&gt; does not have the attribute %2</translation>
    </message>
    <message>
        <source>%1=&quot;%2&quot; tendría que estar entre %3 y %4</source>
        <translation>%1=&quot;%2&quot; should be between %3 and %4</translation>
    </message>
    <message>
        <source>%1 no es un color</source>
        <translation>%1 is not a colour</translation>
    </message>
    <message>
        <source>%1=&quot;%2&quot; no es ninguno de los valores posibles</source>
        <translation>%1=&quot;%2&quot; is none of the possible values</translation>
    </message>
    <message>
        <source>&lt;%1&gt; no va en este sitio</source>
        <translation>&lt;%1&gt; does not belong here</translation>
    </message>
    <message>
        <source>&lt;%1&gt; no es un informe de este programa: hay que hacerlo de nuevo</source>
        <translation>&lt;%1&gt; is not a report of this program: it has to be made anew</translation>
    </message>
    <message>
        <source>Línea %1, columna %2 de la definición: %3</source>
        <translation>Line %1, column %2 of the definition: %3</translation>
    </message>
    <message>
        <source>margins son cuatro números: izquierdo, superior, derecho e inferior</source>
        <translation>margins are four numbers: left, top, right and bottom</translation>
    </message>
    <message>
        <source>Los márgenes no dejan sitio en la página</source>
        <translation>The margins leave no room on the page</translation>
    </message>
    <message>
        <source>El contenido de &lt;picture&gt; no es un dibujo en base64</source>
        <translation>The contents of &lt;picture&gt; are not a picture in base64</translation>
    </message>
    <message>
        <source>&lt;data&gt; %1 no tiene un nombre propio, o un padre que vaya delante</source>
        <translation>&lt;data&gt; %1 has no name of its own, or no parent that comes before it</translation>
    </message>
    <message>
        <source>Exactamente un &lt;data&gt; ha de estar sin parent: el de las filas del informe</source>
        <translation>Exactly one &lt;data&gt; has to be without a parent: that of the report&apos;s rows</translation>
    </message>
    <message>
        <source>No hay ningún &lt;data&gt; que se llame %1</source>
        <translation>There is no &lt;data&gt; called %1</translation>
    </message>
    <message>
        <source>No hay ningún &lt;group&gt; que se llame %1</source>
        <translation>There is no &lt;group&gt; called %1</translation>
    </message>
    <message>
        <source>Una definición no lleva DOCTYPE</source>
        <translation>A definition has no DOCTYPE</translation>
    </message>
    <message>
        <source>%1 no es un tamaño de papel</source>
        <translation>%1 is not a paper size</translation>
    </message>
    <message>
        <source>&lt;data&gt; %1 tiene demasiados padres</source>
        <translation>&lt;data&gt; %1 has too many parents</translation>
    </message>
</context>
<context>
    <name>NCReportFileOutput</name>
    <message>
        <source>No se ha podido escribir %1: %2</source>
        <translation>%1 could not be written: %2</translation>
    </message>
    <message>
        <source>no se conoce su formato</source>
        <translation>its format is not known</translation>
    </message>
    <message>
        <source>es una carpeta</source>
        <translation>is a folder</translation>
    </message>
</context>
<context>
    <name>NCReportPrinterOutput</name>
    <message>
        <source>No hay ninguna impresora</source>
        <translation>There is no printer</translation>
    </message>
</context>
<context>
    <name>NCReportTextOutput</name>
    <message>
        <source>No se ha podido escribir %1: %2</source>
        <translation>%1 could not be written: %2</translation>
    </message>
</context>
<context>
    <name>QPrintPreviewDialog</name>
    <message>
        <source>Fit width</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>Qtitan::Grid</name>
    <message>
        <source>SUM</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MIN</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>MAX</source>
        <translation type="unfinished"></translation>
    </message>
    <message>
        <source>AVG</source>
        <translation type="unfinished"></translation>
    </message>
</context>
<context>
    <name>Qtitan::GridEditorDelegate</name>
    <message>
        <source>Cambiar...</source>
        <translation>Change...</translation>
    </message>
    <message>
        <source>Elegir una imagen</source>
        <translation>Choose an image</translation>
    </message>
    <message>
        <source>Imágenes (*.png *.jpg *.jpeg *.bmp *.gif *.svg)</source>
        <translation>Images (*.png *.jpg *.jpeg *.bmp *.gif *.svg)</translation>
    </message>
    <message>
        <source>No se puede leer &quot;%1&quot; como imagen. Elija otro fichero.</source>
        <translation>&quot;%1&quot; cannot be read as an image. Choose another file.</translation>
    </message>
</context>
<context>
    <name>Qtitan::GridModelController</name>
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
    <name>Qtitan::GridTableView</name>
    <message>
        <source>Imprimiendo</source>
        <translation>Printing</translation>
    </message>
    <message>
        <source>Cancelar</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Abrir todos los grupos</source>
        <translation>Expand all groups</translation>
    </message>
    <message>
        <source>Cerrar todos los grupos</source>
        <translation>Collapse all groups</translation>
    </message>
    <message>
        <source>Mostrar solo las filas con este valor</source>
        <translation>Show only rows with this value</translation>
    </message>
    <message>
        <source>Mostrar todas las filas</source>
        <translation>Show all rows</translation>
    </message>
    <message>
        <source>Ajustar anchos al contenido</source>
        <translation>Fit widths to contents</translation>
    </message>
    <message>
        <source>Ordenar de menor a mayor</source>
        <translation>Sort ascending</translation>
    </message>
    <message>
        <source>Ordenar de mayor a menor</source>
        <translation>Sort descending</translation>
    </message>
    <message>
        <source>Quitar el orden</source>
        <translation>Remove sorting</translation>
    </message>
    <message>
        <source>Agrupar por esta columna</source>
        <translation>Group by this column</translation>
    </message>
    <message>
        <source>Desagrupar</source>
        <translation>Ungroup</translation>
    </message>
    <message>
        <source>Filtrar...</source>
        <translation>Filter...</translation>
    </message>
    <message>
        <source>Fijar</source>
        <translation>Pin</translation>
    </message>
    <message>
        <source>No</source>
        <translation>No</translation>
    </message>
    <message>
        <source>A la izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>A la derecha</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Ajustar el ancho al contenido</source>
        <translation>Fit width to contents</translation>
    </message>
    <message>
        <source>Ajustar todos los anchos</source>
        <translation>Fit all widths</translation>
    </message>
    <message>
        <source>Nada</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Suma</source>
        <translation>Sum</translation>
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
        <source>Media</source>
        <translation>Average</translation>
    </message>
    <message>
        <source>Número de filas</source>
        <translation>Number of rows</translation>
    </message>
    <message>
        <source>Filtrar por %1</source>
        <translation>Filter by %1</translation>
    </message>
    <message>
        <source>contiene</source>
        <translation>contains</translation>
    </message>
    <message>
        <source>es igual a</source>
        <translation>is equal to</translation>
    </message>
    <message>
        <source>es distinto de</source>
        <translation>is not equal to</translation>
    </message>
    <message>
        <source>es mayor o igual que</source>
        <translation>is greater than or equal to</translation>
    </message>
    <message>
        <source>es menor o igual que</source>
        <translation>is less than or equal to</translation>
    </message>
    <message>
        <source>está vacío</source>
        <translation>is empty</translation>
    </message>
    <message>
        <source>no está vacío</source>
        <translation>is not empty</translation>
    </message>
    <message>
        <source>Condición:</source>
        <translation>Condition:</translation>
    </message>
    <message>
        <source>Valor:</source>
        <translation>Value:</translation>
    </message>
    <message>
        <source>sin valor</source>
        <translation>no value</translation>
    </message>
    <message>
        <source>filtrada</source>
        <translation>filtered</translation>
    </message>
    <message>
        <source>Arrastre aquí el título de una columna para agrupar por ella</source>
        <translation>Drag a column title here to group by it</translation>
    </message>
    <message>
        <source>No hay ninguna columna que imprimir.</source>
        <translation>There is no column to print.</translation>
    </message>
    <message>
        <source>%1, abierto</source>
        <translation>%1, open</translation>
    </message>
    <message>
        <source>Se escribe como &quot;%1&quot;.</source>
        <translation>It is written like &quot;%1&quot;.</translation>
    </message>
</context>
<context>
    <name>TextosNCReport</name>
    <message>
        <source>Informe</source>
        <translation>Report</translation>
    </message>
    <message>
        <source>Datos</source>
        <translation>Data</translation>
    </message>
    <message>
        <source>Total</source>
        <translation>Total</translation>
    </message>
    <message>
        <source>Grupo</source>
        <translation>Group</translation>
    </message>
    <message>
        <source>Cabecera de página</source>
        <translation>Page header</translation>
    </message>
    <message>
        <source>Cabecera</source>
        <translation>Header</translation>
    </message>
    <message>
        <source>Detalle</source>
        <translation>Detail</translation>
    </message>
    <message>
        <source>Pie</source>
        <translation>Footer</translation>
    </message>
    <message>
        <source>Pie de página</source>
        <translation>Page footer</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Código de barras</source>
        <translation>Bar code</translation>
    </message>
    <message>
        <source>Figura</source>
        <translation>Shape</translation>
    </message>
    <message>
        <source>Título</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Papel</source>
        <translation>Paper</translation>
    </message>
    <message>
        <source>Orientación</source>
        <translation>Orientation</translation>
    </message>
    <message>
        <source>Vertical</source>
        <translation>Portrait</translation>
    </message>
    <message>
        <source>Apaisado</source>
        <translation>Landscape</translation>
    </message>
    <message>
        <source>Márgenes</source>
        <translation>Margins</translation>
    </message>
    <message>
        <source>Letra</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>Tamaño de letra</source>
        <translation>Font size</translation>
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
        <source>Modelo</source>
        <translation>Model</translation>
    </message>
    <message>
        <source>Datos padre</source>
        <translation>Parent data</translation>
    </message>
    <message>
        <source>Fórmula</source>
        <translation>Formula</translation>
    </message>
    <message>
        <source>Agrupar por</source>
        <translation>Group by</translation>
    </message>
    <message>
        <source>Decimales</source>
        <translation>Decimals</translation>
    </message>
    <message>
        <source>Contar</source>
        <translation>Count</translation>
    </message>
    <message>
        <source>En página nueva</source>
        <translation>On a new page</translation>
    </message>
    <message>
        <source>Alto</source>
        <translation>Height</translation>
    </message>
    <message>
        <source>Imprimir si</source>
        <translation>Print if</translation>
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
        <source>Ancho</source>
        <translation>Width</translation>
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
        <source>Alineación</source>
        <translation>Alignment</translation>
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
        <source>Justificada</source>
        <translation>Justified</translation>
    </message>
    <message>
        <source>Alineación vertical</source>
        <translation>Vertical alignment</translation>
    </message>
    <message>
        <source>En medio</source>
        <translation>Middle</translation>
    </message>
    <message>
        <source>Abajo</source>
        <translation>Bottom</translation>
    </message>
    <message>
        <source>Crece con el texto</source>
        <translation>Grows with the text</translation>
    </message>
    <message>
        <source>Texto enriquecido</source>
        <translation>Rich text</translation>
    </message>
    <message>
        <source>Ajuste</source>
        <translation>Fit</translation>
    </message>
    <message>
        <source>Proporcionado</source>
        <translation>Keep proportions</translation>
    </message>
    <message>
        <source>Estirado</source>
        <translation>Stretched</translation>
    </message>
    <message>
        <source>Tamaño original</source>
        <translation>Original size</translation>
    </message>
    <message>
        <source>Tipo</source>
        <translation>Kind</translation>
    </message>
    <message>
        <source>Ampliación (%)</source>
        <translation>Zoom (%)</translation>
    </message>
    <message>
        <source>Línea</source>
        <translation>Line</translation>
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
    <message>
        <source>Color</source>
        <translation>Colour</translation>
    </message>
    <message>
        <source>Color de fondo</source>
        <translation>Background colour</translation>
    </message>
</context>
<context>
    <name>ZAbstractBrowser</name>
    <message>
        <source>Elegir</source>
        <translation>Choose</translation>
    </message>
    <message>
        <source>Menú</source>
        <translation>Menu</translation>
    </message>
    <message>
        <source>Alt+Abajo</source>
        <translation>Alt+Down</translation>
    </message>
</context>
<context>
    <name>ZCApplication</name>
    <message>
        <source>Estilo del sistema</source>
        <translation>System style</translation>
    </message>
</context>
<context>
    <name>ZCBaseWizard</name>
    <message>
        <source>&amp;Atrás</source>
        <translation>&amp;Back</translation>
    </message>
    <message>
        <source>&amp;Cancelar</source>
        <translation>&amp;Cancel</translation>
    </message>
    <message>
        <source>&amp;Finalizar</source>
        <translation>&amp;Finish</translation>
    </message>
    <message>
        <source>&amp;Siguiente</source>
        <translation>&amp;Next</translation>
    </message>
</context>
<context>
    <name>ZCCalendar</name>
    <message>
        <source>Hoy: %1</source>
        <translation>Today: %1</translation>
    </message>
</context>
<context>
    <name>ZCCoverFlow</name>
    <message>
        <source>%1 de %2</source>
        <translation>%1 of %2</translation>
    </message>
</context>
<context>
    <name>ZCDialog</name>
    <message>
        <source>&amp;Aceptar</source>
        <translation>&amp;OK</translation>
    </message>
    <message>
        <source>&amp;Cancelar</source>
        <translation>&amp;Cancel</translation>
    </message>
</context>
<context>
    <name>ZCEditBrowserFont</name>
    <message>
        <source>Elegir fuente</source>
        <translation>Choose font</translation>
    </message>
</context>
<context>
    <name>ZCEditBrowserStringList</name>
    <message>
        <source>Un texto en cada línea</source>
        <translation>One text per line</translation>
    </message>
</context>
<context>
    <name>ZCEditFechaHora</name>
    <message>
        <source>Elegir en el calendario</source>
        <translation>Choose from the calendar</translation>
    </message>
    <message>
        <source>&amp;Sin fecha</source>
        <translation>&amp;No date</translation>
    </message>
    <message>
        <source>Esa fecha no se admite aquí.</source>
        <translation>That date is not accepted here.</translation>
    </message>
    <message>
        <source>Es el año %1. Si es %2, escríbalo con cuatro cifras.</source>
        <translation>This is the year %1. If it is %2, write it with four digits.</translation>
    </message>
    <message>
        <source>No hay tal fecha. Se escriben así: %1</source>
        <translation>There is no such date. They are written like this: %1</translation>
    </message>
    <message>
        <source>No hay tal hora. Se escriben así: %1</source>
        <translation>There is no such time. They are written like this: %1</translation>
    </message>
</context>
<context>
    <name>ZCEditorPopup</name>
    <message>
        <source>&amp;Aceptar</source>
        <translation>&amp;OK</translation>
    </message>
    <message>
        <source>&amp;Cancelar</source>
        <translation>&amp;Cancel</translation>
    </message>
</context>
<context>
    <name>ZCLetras</name>
    <message>
        <source>Tiene que caber en una línea.</source>
        <translation>It has to fit into one line.</translation>
    </message>
    <message>
        <source>No se puede guardar: %1</source>
        <translation>This cannot be saved: %1</translation>
    </message>
    <message>
        <source>Caben %1 letras, y hay %2.</source>
        <translation>There is room for %1 letters, and there are %2.</translation>
    </message>
</context>
<context>
    <name>ZCMainWindow</name>
    <message>
        <source>&amp;Ver</source>
        <translation>&amp;View</translation>
    </message>
    <message>
        <source>&amp;Entorno</source>
        <translation>&amp;Desktop</translation>
    </message>
    <message>
        <source>E&amp;stilo</source>
        <translation>S&amp;tyle</translation>
    </message>
</context>
<context>
    <name>ZCNCReportAtributos</name>
    <message>
        <source>No se ha cambiado: %1</source>
        <translation>Not changed: %1</translation>
    </message>
    <message numerus="yes">
        <source>%n seleccionados</source>
        <translation>
            <numerusform>%n selected</numerusform>
            <numerusform>%n selected</numerusform>
        </translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Elegir un fichero...</source>
        <translation>Choose a file...</translation>
    </message>
    <message>
        <source>Dibujo</source>
        <translation>Picture</translation>
    </message>
    <message>
        <source>Dibujos (%1)</source>
        <translation>Pictures (%1)</translation>
    </message>
    <message>
        <source>%1 no se puede leer como dibujo</source>
        <translation>%1 cannot be read as a picture</translation>
    </message>
</context>
<context>
    <name>ZCNCReportDialogo</name>
    <message>
        <source>Diseñador de informes</source>
        <translation>Report designer</translation>
    </message>
    <message>
        <source>%1 (%2)</source>
        <translation>%1 (%2)</translation>
    </message>
    <message>
        <source>Guardar</source>
        <translation>Save</translation>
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
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Seleccionar todo</source>
        <translation>Select all</translation>
    </message>
    <message>
        <source>Seleccionar</source>
        <translation>Select</translation>
    </message>
    <message>
        <source>Banda</source>
        <translation>Band</translation>
    </message>
    <message>
        <source>Añadir una banda</source>
        <translation>Add a band</translation>
    </message>
    <message>
        <source>Ampliación</source>
        <translation>Zoom</translation>
    </message>
    <message>
        <source>%1 %</source>
        <translation>%1 %</translation>
    </message>
    <message>
        <source>Vista previa</source>
        <translation>Preview</translation>
    </message>
    <message>
        <source>¿Guardar los cambios de %1?</source>
        <translation>Save the changes of %1?</translation>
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
        <source>Alinear y repartir lo seleccionado</source>
        <translation>Align and distribute what is selected</translation>
    </message>
</context>
<context>
    <name>ZCNCReportDocumento</name>
    <message>
        <source>No se puede leer %1: %2</source>
        <translation>%1 cannot be read: %2</translation>
    </message>
    <message>
        <source>es demasiado grande</source>
        <translation>it is too large</translation>
    </message>
    <message>
        <source>No se ha podido guardar %1: %2. Lo que había en el fichero sigue igual.</source>
        <translation>%1 could not be saved: %2. The file is as it was.</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Añadir %1</source>
        <translation>Add %1</translation>
    </message>
    <message>
        <source>Eliminar</source>
        <translation>Delete</translation>
    </message>
    <message>
        <source>Pegar</source>
        <translation>Paste</translation>
    </message>
    <message>
        <source>Mover</source>
        <translation>Move</translation>
    </message>
    <message>
        <source>Ordenar</source>
        <translation>Put in order</translation>
    </message>
</context>
<context>
    <name>ZCNCReportLienzo</name>
    <message>
        <source>Página del informe</source>
        <translation>Page of the report</translation>
    </message>
    <message>
        <source>%1 de %2</source>
        <translation>%1 of %2</translation>
    </message>
    <message>
        <source>%1: %2</source>
        <translation>%1: %2</translation>
    </message>
    <message>
        <source>Mover</source>
        <translation>Move</translation>
    </message>
    <message>
        <source>Dimensionar</source>
        <translation>Resize</translation>
    </message>
    <message>
        <source>Texto</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>ABC-123</source>
        <translation>ABC-123</translation>
    </message>
</context>
<context>
    <name>ZCNCReportPaginas</name>
    <message>
        <source>No hay datos para %1</source>
        <translation>There is no data for %1</translation>
    </message>
    <message>
        <source>No se sabe qué es @%1</source>
        <translation>It is not known what @%1 is</translation>
    </message>
    <message>
        <source>El informe tiene demasiadas páginas</source>
        <translation>The report has too many pages</translation>
    </message>
    <message>
        <source>&lt;data&gt; %1 no dice qué proceso busca sus registros</source>
        <translation>&lt;data&gt; %1 does not say which process finds its records</translation>
    </message>
    <message>
        <source>Línea %1, columna %2 de la plantilla: %3</source>
        <translation>Line %1, column %2 of the template: %3</translation>
    </message>
    <message>
        <source>Hay texto delante de la primera marca</source>
        <translation>There is text before the first mark</translation>
    </message>
    <message>
        <source>%1 no está entre los datos del informe</source>
        <translation>%1 is not among the report&apos;s data</translation>
    </message>
    <message>
        <source>Hay datos que no se han podido leer, y sin ellos no se imprime ni se escribe nada</source>
        <translation>Some data could not be read, and without them nothing is printed or written</translation>
    </message>
</context>
<context>
    <name>ZCNCReportPestana</name>
    <message>
        <source>%1 no se puede abrir, y se queda como está.

%2</source>
        <translation>%1 cannot be opened, and stays as it is.

%2</translation>
    </message>
    <message>
        <source>Datos, totales y grupos</source>
        <translation>Data, totals and groups</translation>
    </message>
    <message>
        <source>+ %1</source>
        <translation>+ %1</translation>
    </message>
    <message>
        <source>Añadir %1</source>
        <translation>Add %1</translation>
    </message>
    <message>
        <source>%1: %2</source>
        <translation>%1: %2</translation>
    </message>
</context>
<context>
    <name>ZCPaginadorToolbar</name>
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
        <source>Última página</source>
        <translation>Last page</translation>
    </message>
    <message>
        <source>de %1</source>
        <translation>of %1</translation>
    </message>
</context>
<context>
    <name>ZCTrabajoImpresion</name>
    <message>
        <source>No se puede escribir %1: %2</source>
        <translation>Cannot write %1: %2</translation>
    </message>
    <message>
        <source>es una carpeta</source>
        <translation>it is a folder</translation>
    </message>
    <message>
        <source>La impresora %1 no admite el trabajo. %2</source>
        <translation>The printer %1 does not accept the job. %2</translation>
    </message>
    <message>
        <source>No se puede escribir %1</source>
        <translation>Cannot write %1</translation>
    </message>
    <message>
        <source>La impresora %1 no ha admitido el trabajo. %2</source>
        <translation>The printer %1 has not accepted the job. %2</translation>
    </message>
    <message>
        <source>No se ha podido escribir %1: no queda sitio en el disco, o se ha perdido</source>
        <translation>%1 could not be written: there is no room left on the disk, or it has been lost</translation>
    </message>
    <message>
        <source>Para escribir %1 hace falta el programa pdftops. Elija un fichero .pdf</source>
        <translation>Writing %1 needs the program pdftops. Choose a .pdf file</translation>
    </message>
    <message>
        <source>No se ha podido convertir a PostScript para escribir %1</source>
        <translation>It could not be converted to PostScript to write %1</translation>
    </message>
    <message>
        <source>No se ha podido escribir %1: %2</source>
        <translation>%1 could not be written: %2</translation>
    </message>
    <message>
        <source>Documento</source>
        <translation>Document</translation>
    </message>
</context>
<context>
    <name>ZFilePathEditBrowser</name>
    <message>
        <source>Elegir carpeta</source>
        <translation>Choose folder</translation>
    </message>
    <message>
        <source>Elegir fichero</source>
        <translation>Choose file</translation>
    </message>
</context>
<context>
    <name>ZNumberSpinBox</name>
    <message>
        <source>No es un número escrito como %1.</source>
        <translation>It is no number written like %1.</translation>
    </message>
    <message>
        <source>Decimales, como mucho: %1.</source>
        <translation>Decimals, at most: %1.</translation>
    </message>
    <message>
        <source>No admite decimales.</source>
        <translation>It takes no decimals.</translation>
    </message>
    <message>
        <source>Tiene que estar entre %1 y %2.</source>
        <translation>It has to be between %1 and %2.</translation>
    </message>
</context>
<context>
    <name>ZTextEdit</name>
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
        <source>Tachado</source>
        <translation>Strikethrough</translation>
    </message>
    <message>
        <source>Izquierda</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Centrado</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Derecha</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Justificado</source>
        <translation>Justified</translation>
    </message>
    <message>
        <source>Viñetas</source>
        <translation>Bullets</translation>
    </message>
    <message>
        <source>Numeración</source>
        <translation>Numbering</translation>
    </message>
    <message>
        <source>Reducir sangría</source>
        <translation>Decrease indent</translation>
    </message>
    <message>
        <source>Aumentar sangría</source>
        <translation>Increase indent</translation>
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
        <source>Fuente</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>Tamaño</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>Color del texto</source>
        <translation>Text colour</translation>
    </message>
    <message>
        <source>&amp;Deshacer</source>
        <translation>&amp;Undo</translation>
    </message>
    <message>
        <source>&amp;Rehacer</source>
        <translation>&amp;Redo</translation>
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
        <source>&amp;Seleccionar todo</source>
        <translation>Select &amp;all</translation>
    </message>
    <message>
        <source>Texto demasiado largo para mostrarlo: %1 letras</source>
        <translation>Text too long to be shown: %1 letters</translation>
    </message>
</context>
</TS>
