/*
 * Fills the pattern from which tree items take their look and their forms. The setters of table
 * and forms go through Pon, which turns a reference into an object of the wanted kind; the column
 * setters go through Cambia, which makes missing columns first. They change only the pattern: an
 * item already filled keeps its look until ZTreeItemRegister::populate runs for it again.
 */
#include "clientgui/forms/widgets/ZItemRegisterPattern.h"

#include "core/store/ZCMapEstibador.h"

// The target is written even on failure: an identifier without such an object leaves it null.
bool ZItemRegisterPattern::Pon(EMITipoMapObjeto tipo, const ZCIdentificadorRef& id, const ZCMapObjeto*& objeto)
{
    objeto = GetEstibador()->GetObjeto(tipo, id);
    return objeto;
}

// A text that can't be converted ends here and leaves the target as it was, unlike an identifier
// without an object.
bool ZItemRegisterPattern::Pon(EMITipoMapObjeto tipo, const QString& referencia, const ZCMapObjeto*& objeto)
{
    ZCIdentificadorRef id;
    return GetEstibador()->ConvertStringToIdRef(referencia, id) && Pon(tipo, id, objeto);
}

bool ZItemRegisterPattern::setTable(const ZCIdentificadorRef& id) { return Pon(moTabla, id, m_tabla); }
bool ZItemRegisterPattern::setNewRecordForm(const ZCIdentificadorRef& id) { return Pon(moFormulario, id, m_alta); }
bool ZItemRegisterPattern::setEditForm(const ZCIdentificadorRef& id) { return Pon(moFormulario, id, m_edicion); }
bool ZItemRegisterPattern::setDeleteForm(const ZCIdentificadorRef& id) { return Pon(moFormulario, id, m_baja); }

void ZItemRegisterPattern::addChildPattern(ZItemRegisterPattern* pChildPattern)
{
    if (!pChildPattern)
        return;
    m_hijos.append(pChildPattern);
    // The list holds plain pointers, so a destroyed child must leave it, or childPattern would
    // give a dangling one. removeAll also covers a child that was added twice.
    connect(pChildPattern, &QObject::destroyed, this, [this, pChildPattern] { m_hijos.removeAll(pChildPattern); });
}

// Columns 0 to 999 can be set; other numbers are ignored. With two columns, a call for column 4
// makes the list five long, and columns 2 and 3 get the defaults.
template<class F>
void ZItemRegisterPattern::Cambia(int n, F cambia)
{
    static constexpr int tope = 1000;
    if (n < 0 || n >= tope)
        return;
    if (n >= columnCount())
        m_columnas.resize(size_t(n) + 1);
    cambia(m_columnas[size_t(n)]);
}

void ZItemRegisterPattern::setIcon(int nCol, ZCImagen* pImage)
{
    Cambia(nCol, [&](Columna& c) { c.icono = pImage; });
}
void ZItemRegisterPattern::setIdFieldIcon(int nCol, QString szId)
{
    Cambia(nCol, [&](Columna& c) { c.campoIcono = szId; });
}
void ZItemRegisterPattern::setIdFieldText(int nCol, QString szId)
{
    Cambia(nCol, [&](Columna& c) { c.campoTexto = szId; });
}
void ZItemRegisterPattern::setTextAlignment(int nCol, int nAlignment)
{
    Cambia(nCol, [&](Columna& c) { c.alineacion = nAlignment; });
}
void ZItemRegisterPattern::setFont(int nCol, QFont font)
{
    Cambia(nCol, [&](Columna& c) { c.fuente = font; });
}
void ZItemRegisterPattern::setBackgroundColor(int nCol, QRgb rgba)
{
    // fromRgba keeps the alpha and gives a valid colour even for 0; populate tells a set colour
    // from an unset one by this.
    Cambia(nCol, [&](Columna& c) { c.fondo = QColor::fromRgba(rgba); });
}
void ZItemRegisterPattern::setForegroundColor(int nCol, QRgb rgba)
{
    Cambia(nCol, [&](Columna& c) { c.tinta = QColor::fromRgba(rgba); });
}

#include "moc_ZItemRegisterPattern.cpp"
