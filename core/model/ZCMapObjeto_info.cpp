/*
 * Answers questions about a kind from its row in _apMapinfoObjetos, and calls some of the row's
 * optional hooks for an object. Lookups by kind or by property index pass through Info and
 * Entrada, which give null outside the table, and the functions turn that null into an empty text,
 * a zero or another neutral value. The style questions each test one bit of GetMapInfoEstilo.
 * Names lie untranslated in the rows and are translated at each request by TraduceInfo.
 */
#include "core/model/ZCMapObjeto.h"

#include <QCoreApplication>

// What the rows of the kinds say, with a neutral answer for a number that is no kind.

static const ZCMapInfo* Info(EMITipoMapObjeto kind)
{
    // The range is tested before the table is indexed, so the result must be checked for null
    // before it is used.
    return EsTipoMapObjeto(kind) ? _apMapinfoObjetos[kind] : nullptr;
}

// Negative indexes are refused as well, so the -1 and -2 that GetNombrePropiedad understands have
// no entry and give null here.
static const ZCMapPropiedad* Entrada(EMITipoMapObjeto kind, int i)
{
    const ZCMapInfo* info = Info(kind);
    return info && i >= 0 && i < info->numPropiedades ? info->propiedades + i : nullptr;
}

// The context must be the one named in the QT_TRANSLATE_NOOP marks, or the lookup would not find
// the translations gathered under it.
static QString TraduceInfo(const char* texto) { return QCoreApplication::translate("ZCMapObjeto", texto); }

// Gives the start of the kind's array without its length; GetNumeroPropiedades tells how far it
// may be read.
const ZCMapPropiedad* GetMapPropiedad(EMITipoMapObjeto kind)
{
    const ZCMapInfo* info = Info(kind);
    return info ? info->propiedades : nullptr;
}

int ZCMapObjeto::GetNumeroPropiedades(EMITipoMapObjeto kind)
{
    const ZCMapInfo* info = Info(kind);
    return info ? info->numPropiedades : 0;
}

// Besides real properties, -1 names the source and -2 the destination, provided that the kind
// exists. The name is cleared first, so with an index such as -3 the caller does not keep an old
// text.
void ZCMapObjeto::GetNombrePropiedad(EMITipoMapObjeto kind, int i, QString& nombre)
{
    const ZCMapPropiedad* propiedad = Entrada(kind, i);
    nombre.clear();
    if (propiedad)
        nombre = TraduceInfo(propiedad->nombre);
    else if (i == -1 && Info(kind))
        nombre = TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen"));
    else if (i == -2 && Info(kind))
        nombre = TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Destino"));
}

EMITipoDeDato ZCMapObjeto::GetTipoDeDatoPropiedad(EMITipoMapObjeto kind, int i)
{
    const ZCMapPropiedad* propiedad = Entrada(kind, i);
    return propiedad ? propiedad->tipo : tdNinguno;
}

EMITipoMapObjeto ZCMapObjeto::GetTipoMapObjetoPropiedad(EMITipoMapObjeto kind, int i)
{
    const ZCMapPropiedad* propiedad = Entrada(kind, i);
    return propiedad ? propiedad->kind : moNinguno;
}

EMITipoEditor ZCMapObjeto::GetTipoEditorPropiedad(EMITipoMapObjeto kind, int i)
{
    const ZCMapPropiedad* propiedad = Entrada(kind, i);
    return propiedad ? propiedad->editor : teNormal;
}

QString ZCMapObjeto::GetNombrePropiedadComun(EPropiedadComun propiedad)
{
    // There is no default, so a compiler can warn when a new enumerator lacks its name; the return
    // below serves for a value outside the enumeration.
    switch (propiedad) {
    case pcIdentificador: return TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Identificador"));
    case pcNombre: return TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Nombre"));
    case pcEstilos: return TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos"));
    case pcComentarios: return TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Comentarios"));
    case pcTablaAsociada: return TraduceInfo(QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla asociada"));
    }
    return {};
}

int ZCMapObjeto::GetNumeroTiposSubObjetos(EMITipoMapObjeto kind)
{
    const ZCMapInfo* info = Info(kind);
    return info ? info->numSubobjetos : 0;
}

EMITipoMapObjeto ZCMapObjeto::GetTipoSubObjeto(EMITipoMapObjeto kind, int i)
{
    // The count is 0 for a number that is no kind, so the comparison fails before Info, which
    // would be null, is dereferenced.
    return i >= 0 && i < GetNumeroTiposSubObjetos(kind) ? Info(kind)->subobjetos[i] : moNinguno;
}

// Gives the position of the first match, or -1 if sub is not among the kinds listed; for a number
// that is no kind the loop does not run and the answer is also -1.
int ZCMapObjeto::GetIndexTipoSubObjeto(EMITipoMapObjeto kind, EMITipoMapObjeto sub)
{
    for (int i = 0; i < GetNumeroTiposSubObjetos(kind); ++i)
        if (Info(kind)->subobjetos[i] == sub)
            return i;
    return -1;
}

bool ZCMapObjeto::EsSubObjetoDelObjeto(EMITipoMapObjeto kind, EMITipoMapObjeto sub)
{
    // Position 0 is a valid find, hence the comparison with 0 instead of a plain test of truth.
    return GetIndexTipoSubObjeto(kind, sub) >= 0;
}

// The text is assigned in both cases, so whatever the caller had in nombre is replaced even when
// the kind does not exist. The next two functions do the same.
void ZCMapObjeto::GetMapInfoNombreSingular(EMITipoMapObjeto kind, QString& nombre)
{
    nombre = Info(kind) ? TraduceInfo(Info(kind)->singular) : QString();
}

void ZCMapObjeto::GetMapInfoNombrePlural(EMITipoMapObjeto kind, QString& nombre)
{
    nombre = Info(kind) ? TraduceInfo(Info(kind)->plural) : QString();
}

void ZCMapObjeto::GetMapInfoDefaultID(EMITipoMapObjeto kind, QString& id)
{
    id = Info(kind) ? TraduceInfo(Info(kind)->idDefecto) : QString();
}

void ZCMapObjeto::GetMapInfoMimeSourceIcos(EMITipoMapObjeto kind, QString& ruta, int tamano)
{
    // Size 2 adds _g, size 1 adds _m, and any other number adds nothing: an icono of abc with size
    // 2 gives :/Resources/abc_g.png.
    const char* sufijo = tamano == 2 ? "_g" : tamano == 1 ? "_m" : "";
    ruta = Info(kind) ? QStringLiteral(":/Resources/%1%2.png").arg(Info(kind)->icono, sufijo) : QString();
}

// Unlike the icon, a number that is no kind still gets a path, that of the maptipos page.
void ZCMapObjeto::GetMapInfoHtml(EMITipoMapObjeto kind, QString& ruta)
{
    ruta = QStringLiteral(":/Resources/%1.html").arg(Info(kind) ? Info(kind)->icono : "maptipos");
}

// A number that is no kind gives 65535, the highest quint16, both as magic and as version.
quint16 ZCMapObjeto::GetMapInfoMagicNumber(EMITipoMapObjeto kind) { return Info(kind) ? Info(kind)->magic : 65535; }
quint16 ZCMapObjeto::GetMapInfoMagicVer(EMITipoMapObjeto kind) { return Info(kind) ? Info(kind)->GetVersion() : 65535; }
// The 0 for a number that is no kind has no bit set, so the style questions further down all
// answer false for it.
quint16 ZCMapObjeto::GetMapInfoEstilo(EMITipoMapObjeto kind) { return Info(kind) ? Info(kind)->estilo : 0; }
quint32 ZCMapObjeto::GetEstiloMask(EMITipoMapObjeto kind) { return Info(kind) ? Info(kind)->estiloMask : 0; }

void ZCMapObjeto::GetDescripcionesEstilos(QStringList& nombres)
{
    // The array holds the source texts and the loop translates them at each call, so being static
    // does not tie it to one language. The names are appended to what the list already holds, in
    // the order of the array.
    static const char* const _apszMOEstilos[] = {
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Privado"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Heredable"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Arrastrable para copiar"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Arrastrable para mover"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Punto de inserción"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Ejecutable en remoto"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Accesible web"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Bloqueo duro"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Vertical"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Simple-click dispara"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Debug: punto interrupción"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Solo una rama abierta"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin barra de título (solo diálogos)"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin menú de sistema"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin botón minimizar"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin botón maximizar"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin botón cerrar"),
        QT_TRANSLATE_NOOP("ZCMapObjeto", "Retardo señal valueChanged"),
    };
    for (const char* nombre : _apszMOEstilos)
        nombres << TraduceInfo(nombre);
}

// Each of these takes one bit of the style and lets the conversion to bool do the rest, so that
// any value other than 0 means yes.
bool ZCMapObjeto::EsMainObjeto(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etMainObjeto; }
bool ZCMapObjeto::EsSubObjeto(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etSubObjeto; }
bool ZCMapObjeto::EsObjetoAsociadoTabla(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etAsociadoTabla; }
bool ZCMapObjeto::EsParaCajaDeDatos(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etCajaDeDatos; }
bool ZCMapObjeto::EsParaCajaDeObjetos(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etCajaDeObjetos; }
bool ZCMapObjeto::EsIdentificadorDisabled(EMITipoMapObjeto kind)
{
    return GetMapInfoEstilo(kind) & etIdentificadorDisabled;
}
bool ZCMapObjeto::EsObjetoAuto(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etAuto; }
bool ZCMapObjeto::EsOrdenFisico(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etOrdenFisico; }
bool ZCMapObjeto::PermiteTablaVacia(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etPermiteTablaVacia; }
bool ZCMapObjeto::ImpedirAltaManual(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etImpedirAltaManual; }
bool ZCMapObjeto::EsDisparable(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etDisparable; }
bool ZCMapObjeto::EsAparcable(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etAparcable; }
bool ZCMapObjeto::EsSubObjetoVIP(EMITipoMapObjeto kind) { return GetMapInfoEstilo(kind) & etSubObjetoVIP; }
bool ZCMapObjeto::EsOcultarEnPropertyTree(EMITipoMapObjeto kind)
{
    return GetMapInfoEstilo(kind) & etOcultarEnPropertyTree;
}

bool ZCMapObjeto::EsTipoValidoParaContenerlo(EMITipoMapObjeto kind) const { return EsSubObjetoDelObjeto(kind); }

// What the tables say comes first: sub must be listed under this object's kind and be neither
// automatic nor barred from being added by hand. The kind's hook is asked last, so it can forbid
// more but cannot allow what the tables refuse; without a hook the answer is yes.
bool ZCMapObjeto::IsEnableAltaTipoSubObjeto(EMITipoMapObjeto sub) const
{
    if (!EsSubObjetoDelObjeto(sub) || ImpedirAltaManual(sub) || EsObjetoAuto(sub))
        return false;
    return !m_info->IsEnableAlta || m_info->IsEnableAlta(this, sub);
}

// The hooks take the object as they may change it; these two only read it.

EMIOrigenDeDatos ZCMapObjeto::GetOrigen(ZCIdentificadorRef& tabla) const
{
    // Without the hook the table is left as it came, so the caller should start from an empty
    // reference and look at the returned value before using it.
    return m_info->GetOrigen ? m_info->GetOrigen(const_cast<ZCMapObjeto*>(this), tabla) : odNinguno;
}

EMIOrigenDeDatos ZCMapObjeto::GetDestino(ZCIdentificadorRef& tabla) const
{
    return m_info->GetDestino ? m_info->GetDestino(const_cast<ZCMapObjeto*>(this), tabla) : odNinguno;
}

void ZCMapObjeto::OnInitObjeto()
{
    if (m_info->OnInit)
        m_info->OnInit(this);
}

// A kind without the hook raises no objection; with one, its answer is passed on and false means
// that the object refuses.
bool ZCMapObjeto::OnDeleteObjeto() { return !m_info->OnDelete || m_info->OnDelete(this); }
