/*
 * Builds a new form for a table from the choices made in a wizard. Each block of fields is first
 * laid out on its own from (0, 0), one row after another, while the room it takes up is added up.
 * Only then are the blocks evened out against each other and given their places on the form, after
 * which buttons, layouts and the order of the controls follow. The steps share the state of
 * GeneradorFormulario, above all m_bloques and m_estirables, and so depend on the order in which
 * mapwizard_CreateFormulario calls them.
 */
#include "basegui/editors/ZCFormatoFecha.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/wizards/form/GeneradorFormulario.h"

#include <QFontMetrics>

ZCMapObjeto* ZCNuevoFormularioWizard::mapwizard_CreateFormulario(
    const ZCIdentificadorPrimario& idFormulario, ZCMapCaja* pCaja, const ZCStringsMapIdiomas& nombres,
    const ZCIdentificadorRef& idTabla, int nPlantillaBloques, bool bGenerarLayouts, int nPosicionBotones,
    const QList<tagInfoBloque>& aBloques, int nAlineacionHBotones, int nAlineacionVBotones,
    const QList<tagInfoBotones>& aBotones)
{
    // The form has to exist before the generator runs, as the generator makes its controls inside
    // it.
    ZCMapObjeto* formulario = pCaja->NewObjeto(moFormulario);
    formulario->SetIdentificadorOnly(idFormulario, true);
    formulario->SetNombres(nombres);
    // The cast is not checked: it relies on NewObjeto giving an object of a table for
    // moFormulario.
    static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(idTabla);
    formulario->SetModified();

    GeneradorFormulario generador;
    generador.formulario = formulario;
    generador.plantilla = nPlantillaBloques;
    generador.layouts = bGenerarLayouts;
    generador.posicionBotones = nPosicionBotones;
    generador.infos = aBloques;
    generador.alineacionH = nAlineacionHBotones;
    generador.alineacionV = nAlineacionVBotones;
    // The order matters: ColocaBloques reads the sizes that CreaBloques has measured, and does
    // nothing as long as there are no blocks.
    generador.CreaBloques();
    generador.ColocaBloques();
    generador.CreaBotones(aBotones);
    generador.ColocaControles();
    generador.CreaLayouts();
    generador.OrdenaControles();
    CreateFichaExtensionParaFormularioDeTablaExtension(formulario);
    return formulario;
}

/// In one line, in whatever language it needs most; -1 without a name.
static int AnchoNombre(const QFontMetrics& letra, const ZCMapObjeto* objeto)
{
    int ancho = -1;
    // Empty names are passed over, so that an object without any name keeps the -1.
    for (const QString& nombre : objeto->GetNombres().textos)
        if (!nombre.isEmpty())
            ancho = qMax(ancho, letra.size(Qt::TextSingleLine, nombre).width());
    return ancho;
}

/// The width of the longest name; -1 when no field has one.
static int AnchoEtiquetas(const QList<GeneradorFormulario::InfoCampo>& campos)
{
    // The default font, as the controls of the block do not exist yet. The braces matter: with
    // parentheses the line would declare a function.
    const QFontMetrics letra{QFont()};
    int ancho = -1;
    for (const auto& campo : campos)
        ancho = qMax(ancho, AnchoNombre(letra, campo.pMapCampo));
    return ancho;
}

/// What a control needs of which the natural size is too small, or that has none: dates, times and check boxes. Invalid
/// for the others.
static QSize SizePropio(const ZCMapObjeto* control, EMITipoControl tipo)
{
    const QFontMetrics letra(GetFuenteControl(control).getFont());
    const int alto = letra.height() + 6; // as other edits
    // Without a name the -1 is raised to 0, which leaves a box of 28; a name 60 wide gives 88.
    if (tipo == ctBotonDeCheck)
        return {qMax(0, AnchoNombre(letra, control)) + 28, alto};
    if (tipo != ctEdicionFechaHora && tipo != ctEdicionFecha && tipo != ctEdicionHora)
        return {};
    // The date is part of it unless only the time is edited, and the time unless only the date is.
    const ZCFormatoFecha formato(ZCFormatoFecha::DeLocale(tipo != ctEdicionHora, tipo != ctEdicionFecha), QLocale());
    // Day, month, hour, minute and second all have two digits here, so that the text is about as
    // wide as it can get.
    const QString texto = formato.Escribe(ZCFormatoFecha::Valor(QDate(2028, 12, 28), QTime(22, 58, 58)));
    const int flechasYBoton = 65;
    return {letra.horizontalAdvance(texto) + flechasYBoton, alto};
}

// Makes one control for a field, adds it to the block and hands its size back in tamano, by which
// the callers move on to the next place. The position is relative to the block.
ZCMapObjeto* GeneradorFormulario::CreaControl(Bloque& bloque, EMITipoControl tipo, const ZCMapObjeto* campo,
                                              const QByteArray& camino, const QPoint& donde, int anchoEtiquetas,
                                              QSize& tamano)
{
    ZCMapObjeto* control = NewMapControlDeCampo(formulario, tipo, campo, camino, donde.x(), donde.y(), anchoEtiquetas,
                                                &tamano.rwidth(), &tamano.rheight());
    if (tipo == ctNombreDeCampo)
        SetAlineamientoVerticalControl(control, avCentrado); // beside its field, whose text is in the middle
    // Where records only take away, as from a stock, somebody has to write what there is on the first day.
    const bool seEscribeSolo =
        campo->GetTipo() == moCampo && (EsCampoFormula(GetTipoCampo(campo)) || GetTablaQueSumaCampo(campo, true));
    // Whatever the user could not save from here must not look editable: fields that are worked
    // out, controls that do not store what is written, and those that only show something linked.
    if (seEscribeSolo || !GuardaLoEscritoControl(control) || SoloMuestraEnlazada(control)) {
        // Read-only with the constant formula 1 where the control knows that property; otherwise
        // the condition for being active becomes the constant 0.
        if (IsVisiblePropiedadControl(Control_SoloLectura, control))
            SetSoloLecturaControl(control, ZCFormula(QStringLiteral("1")));
        else if (SeEscribeEnControl(control)) // check boxes and lists to choose from
            SetCondicionActivoControl(control, ZCFormula(QStringLiteral("0")));
    }
    const QSize propio = SizePropio(control, tipo);
    // Both have to change: the rectangle of the control itself, and tamano, from which the caller
    // works out the rest of the row.
    if (propio.isValid()) {
        tamano = propio;
        SetRectControl(control, QRect(donde, tamano));
    }
    if (tipo == ctObjetoDibujo) {
        // A photo has more points than there is room.
        control->SetDataPropiedad(Control_AspectoDibujo, qint8(adProporcionarSinAmpliar));
        if (layouts) // the lines around it would leave it no room
            SetAltoEnLayoutControl(control, layFijo);
    }
    bloque.controles.append(control);
    return control;
}

// Unlike CreaControl this adds the layout to no block; the caller has to append it.
ZCMapObjeto* GeneradorFormulario::CreaLayout(EMITipoLayout tipo, const QRect& lugar, const QString& id)
{
    ZCMapObjeto* layout = formulario->NewObjeto(moControl);
    layout->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    SetTipoControl(layout, ctLayout);
    SetTipoLayoutControl(layout, tipo);
    SetRectControl(layout, lugar);
    return layout;
}

// Makes one block for each entry of infos, in the same order, since ColocaBloques tells the blocks
// apart by their index.
void GeneradorFormulario::CreaBloques()
{
    // Room for a block without fields; one that is alone on the form gets more.
    const QSize vacio = infos.size() == 1 ? QSize(500, 300) : QSize(300, 200);
    for (const InfoBloque& info : qAsConst(infos)) {
        Bloque bloque;
        QSize ocupado(0, 0);
        QPoint punto;
        // With distribution 0 the labels stand above their fields and need no common width.
        const int anchoEtiquetas = info.nDistribucion ? AnchoEtiquetas(info.aCampos) : -1;
        for (const InfoCampo& campo : info.aCampos) {
            // Relies on the order of the enumeration: the templates from peNombre on are those for
            // links.
            if (campo.nPlantillaControles < ZCNuevoFormularioWizard::peNombre)
                CreaFila(bloque, info, campo, anchoEtiquetas, punto, ocupado);
            else
                CreaFilaEnlazada(bloque, info, campo, anchoEtiquetas, punto, ocupado);
        }
        // Each direction falls back by itself; a single block without fields becomes 500 by 300.
        bloque.lugar.setSize(
            {ocupado.width() ? ocupado.width() : vacio.width(), ocupado.height() ? ocupado.height() : vacio.height()});
        m_bloques.append(bloque);
    }
}

// With 1 the text ends next to its field, with other values it starts at the left; 0 leaves the
// control as it was made.
static void AlineaEtiqueta(ZCMapObjeto* etiqueta, int distribucion)
{
    if (distribucion)
        SetAlineamientoHorizontalControl(etiqueta, distribucion == 1 ? ahDerecha : ahIzquierda);
}

// Places the controls of one field from punto on and leaves punto at the start of the next row.
// With labels at the side, a gap of 10, a label 80 by 20 and an edit 150 by 20 at (0, 40), the
// edit goes to (90, 40) and the next row starts at (0, 70).
void GeneradorFormulario::CreaFila(Bloque& bloque, const InfoBloque& info, const InfoCampo& campo, int anchoEtiquetas,
                                   QPoint& punto, QSize& ocupado)
{
    const QList<int> tipos = ZCNuevoFormularioWizard::GetTiposPlantillaControles(campo.nPlantillaControles);
    // What has no label stands among the fields: wider than the labels, it would make one column of both.
    if (info.nDistribucion && tipos.value(0) != ctNombreDeCampo)
        punto.setX(anchoEtiquetas + hueco);
    for (int i = 0; i < tipos.size(); ++i) {
        const auto tipo = EMITipoControl(tipos.at(i));
        const bool ultimo = i == tipos.size() - 1;
        QSize tamano;
        ZCMapObjeto* control =
            CreaControl(bloque, tipo, campo.pMapCampo, campo.baIdCampo, punto, anchoEtiquetas, tamano);
        // Has to come before punto moves on, as it needs the corner where this control stands.
        ocupado = ocupado.expandedTo({punto.x() + tamano.width(), punto.y() + tamano.height()});
        // The last control of the template is the one that is noted in m_estirables.
        if (ultimo)
            m_estirables.insert(control);
        if (tipo == ctNombreDeCampo)
            AlineaEtiqueta(control, info.nDistribucion);
        // Side by side only until the last control; that one, and each control when labels stand
        // above, ends the line.
        if (info.nDistribucion && !ultimo)
            punto.rx() += tamano.width() + hueco;
        else
            punto = {0, punto.y() + tamano.height()};
    }
    punto.ry() += hueco;
}

/// The path goes on to a field of what it leads to, unless it ends there already.
static QByteArray CaminoHasta(const QByteArray& camino, const ZCIdentificadorPrimario& campo)
{
    // With NAME as the field, "CLI" becomes "CLI.NAME" and "CLI.NAME" stays. The dot belongs to
    // the comparison, or a path ending in "SURNAME" would pass for one that ends in "NAME".
    const QByteArray final = '.' + campo.GetID();
    return camino.endsWith(final) ? camino : camino + final;
}

// A combo box where the link belongs to the table of the form itself, a plain edit where the path
// goes through another link. For static tables the name is cut off before looking for a dot:
// "TYPE.NAME" gives "TYPE" and so a combo box, while "CLI.TYPE" still has a dot and gives an edit
// on "CLI.TYPE.NAME".
ZCMapObjeto* GeneradorFormulario::CreaEleccion(Bloque& bloque, const ZCMapObjeto* enlace, const QByteArray& camino,
                                               const QPoint& donde, QSize& tamano)
{
    const ZCIdentificadorPrimario nombre = GetIdentificadorCampoNombreTablaEstatica();
    const bool estatica = enlace->GetTipo() == moTablaEstatica || GetTipoCampoPuntero(enlace) == cpEstatica;
    const QByteArray conNombre = CaminoHasta(camino, nombre);
    const QByteArray suyo = estatica ? conNombre.left(conNombre.lastIndexOf('.')) : camino;
    return suyo.contains('.')
               ? CreaControl(bloque, ctEdicionAlfabetica, enlace, estatica ? conNombre : suyo, donde, -1, tamano)
               : CreaControl(bloque, ctComboBox, enlace, suyo, donde, -1, tamano);
}

// The counterpart of CreaFila for links: the label first, then one or two controls that show what
// the link leads to. The templates differ only in these; the label, the room taken up and the step
// to the next row are common to them.
void GeneradorFormulario::CreaFilaEnlazada(Bloque& bloque, const InfoBloque& info, const InfoCampo& campo,
                                           int anchoEtiquetas, QPoint& punto, QSize& ocupado)
{
    const ZCMapObjeto* enlace = campo.pMapCampo;
    const QByteArray& camino = campo.baIdCampo;
    QSize tamano;
    ZCMapObjeto* etiqueta = CreaControl(bloque, ctNombreDeCampo, enlace, camino, punto, anchoEtiquetas, tamano);
    AlineaEtiqueta(etiqueta, info.nDistribucion);
    ocupado = ocupado.expandedTo({punto.x() + tamano.width(), punto.y() + tamano.height()});
    if (info.nDistribucion)
        punto.rx() += tamano.width() + hueco;
    else
        punto.ry() += tamano.height();

    const auto estira = [&](ZCMapObjeto* control) { m_estirables.insert(control); };
    // Asked for only by the templates that need fields of the linked table; the result can be
    // null, which the callers check.
    const auto getMaestra = [&] { return GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(enlace)); };
    int derecha = 0; // from the point on
    switch (campo.nPlantillaControles) {
    case ZCNuevoFormularioWizard::peNombre: {
        const ZCMapObjeto* maestra = getMaestra();
        const ZCMapObjeto* visible = maestra ? GetCampoNombre(maestra) : nullptr;
        // A table without a name field is shown by its code.
        if (maestra && !visible)
            visible = GetCampoCodigo(maestra);
        if (visible) {
            ZCMapObjeto* edicion = CreaControl(bloque, ctEdicionAlfabetica, visible,
                                               camino + '.' + visible->GetIdentificador().GetID(), punto, -1, tamano);
            SetAnchoEnLayoutControl(edicion, layProporcional);
            estira(edicion);
        }
        derecha = tamano.width();
        break;
    }
    case ZCNuevoFormularioWizard::peCodigoYNombre: {
        const ZCMapObjeto* codigo = CreaControl(bloque, ctEdicionAlfabetica, enlace, camino, punto, -1, tamano);
        const ZCMapObjeto* maestra = getMaestra();
        const ZCMapObjeto* nombre = maestra ? GetCampoNombre(maestra) : nullptr;
        // Kept aside because the second control overwrites tamano.
        const int ancho = tamano.width();
        if (nombre) {
            ZCMapObjeto* edicion =
                CreaControl(bloque, ctEdicionAlfabetica, nombre, camino + '.' + nombre->GetIdentificador().GetID(),
                            punto + QPoint(ancho + hueco, 0), -1, tamano);
            SetAnchoEnLayoutControl(edicion, layProporcional);
            estira(edicion);
            if (layouts) {
                // The layout spans the union of both rectangles and is itself noted in
                // m_estirables, so that the pair can act as one.
                bloque.controles.append(CreaLayout(tlHorizontal, GetRectControl(codigo) | GetRectControl(edicion)));
                estira(bloque.controles.last());
            }
        }
        derecha = ancho + hueco + tamano.width();
        break;
    }
    case ZCNuevoFormularioWizard::peCodigo: {
        ZCMapObjeto* lista = CreaEleccion(bloque, enlace, camino, punto, tamano);
        // Room for 20 digits instead of the natural size: digits 7 wide give 140.
        tamano.setWidth(20 * QFontMetrics(GetFuenteControl(lista).getFont()).horizontalAdvance(QLatin1Char('0')));
        SetAnchoControl(lista, tamano.width());
        derecha = 2 * tamano.width() + hueco;
        break;
    }
    case ZCNuevoFormularioWizard::peNombreEstatica:
        estira(CreaEleccion(bloque, enlace, camino, punto, tamano));
        derecha = tamano.width();
        break;
    case ZCNuevoFormularioWizard::peIconoEstatica:
        estira(CreaControl(bloque, ctObjetoDibujo, enlace,
                           CaminoHasta(camino, GetIdentificadorCampoIconoTablaEstatica()), punto, -1, tamano));
        derecha = tamano.width();
        break;
    default: break;
    }
    // Here punto is still the corner of the control, so derecha counts from there and not from the
    // edge of the block.
    ocupado = ocupado.expandedTo({punto.x() + derecha, punto.y() + tamano.height()});
    punto = {0, punto.y() + tamano.height() + hueco};
}

/// Both get the same size in one direction.
static void Iguala(int& a, int& b) { a = b = qMax(a, b); }

/// Two sizes with a gap between them, and a third that is to be as large as both.
static void Cuadra(int& a, int& b, int& juntos, int hueco)
{
    const int suma = a + hueco + b;
    if (suma < juntos) {
        const int mas = (juntos - suma) / 2;
        a += mas;
        b += mas;
    } else {
        juntos = suma;
    }
}

// Evens out the sizes of the blocks as the template asks and gives each its rectangle on the form.
// The controls inside keep their positions relative to the block.
void GeneradorFormulario::ColocaBloques()
{
    if (m_bloques.isEmpty())
        return;
    // Room for three blocks, so m_bloques may hold no more; sizes of blocks that are not there
    // stay 0.
    int w[3] = {};
    int h[3] = {};
    for (int i = 0; i < m_bloques.size(); ++i) {
        w[i] = m_bloques.at(i).lugar.width();
        h[i] = m_bloques.at(i).lugar.height();
    }
    const int margen = hueco;
    // Each block starts in the top left corner, and the templates move only those that stand
    // elsewhere.
    QPoint p[3] = {{margen, margen}, {margen, margen}, {margen, margen}};
    // Made only now that all sizes are known, and moved with the block that holds it.
    const auto rodea = [&](int bloque, EMITipoLayout tipo, int ancho, int alto) {
        if (layouts)
            m_bloques[bloque].controles.append(CreaLayout(tipo, QRect(0, 0, ancho, alto)));
    };
    // Sizes are settled first in each case, since the positions and layouts are worked out from
    // them. The template has to fit the number of blocks, as rodea takes them by index.
    switch (plantilla) {
    case ZCNuevoFormularioWizard::pbDosEnFila:
        Iguala(h[0], h[1]);
        // One gap for the margin and one between the blocks: with a width of 100 and a gap of 10
        // the second starts at 120.
        p[1].setX(w[0] + 2 * hueco);
        rodea(0, tlHorizontal, w[0] + hueco + w[1], h[1]);
        break;
    case ZCNuevoFormularioWizard::pbDosEnColumna:
        Iguala(w[0], w[1]);
        p[1].setY(h[0] + 2 * hueco);
        break;
    case ZCNuevoFormularioWizard::pbDosEnFilaYUno:
        Iguala(h[0], h[1]);
        Cuadra(w[0], w[1], w[2], hueco);
        p[1].setX(w[0] + 2 * hueco);
        p[2].setY(h[0] + 2 * hueco);
        rodea(0, tlHorizontal, w[0] + hueco + w[1], h[1]);
        break;
    case ZCNuevoFormularioWizard::pbUnoYDosEnFila:
        Cuadra(w[1], w[2], w[0], hueco);
        Iguala(h[1], h[2]);
        p[1].setY(h[0] + 2 * hueco);
        p[2] = {w[1] + 2 * hueco, h[0] + 2 * hueco};
        rodea(1, tlHorizontal, w[1] + hueco + w[2], h[1]);
        break;
    case ZCNuevoFormularioWizard::pbDosEnColumnaYUno:
        Iguala(w[0], w[1]);
        Cuadra(h[0], h[1], h[2], hueco);
        p[1].setY(h[0] + 2 * hueco);
        p[2].setX(w[0] + 2 * hueco);
        // The inner layout around the column is made before the outer one that also takes in the
        // third block.
        rodea(0, tlVertical, w[0], h[2]);
        rodea(0, tlHorizontal, w[0] + hueco + w[2], h[2]);
        break;
    case ZCNuevoFormularioWizard::pbUnoYDosEnColumna:
        Cuadra(h[1], h[2], h[0], hueco);
        Iguala(w[1], w[2]);
        p[1].setX(w[0] + 2 * hueco);
        p[2] = {w[0] + 2 * hueco, h[1] + 2 * hueco};
        // Here the column begins with the second block, so that one holds the inner layout, while
        // the outer one starts at the first.
        rodea(1, tlVertical, w[1], h[0]);
        rodea(0, tlHorizontal, w[0] + hueco + w[1], h[0]);
        break;
    default: break;
    }
    for (int i = 0; i < m_bloques.size(); ++i)
        m_bloques[i].lugar = QRect(p[i], QSize(w[i], h[i]));
}
