/*
 * Lets people choose the record that a link field points to, by a visible field of the linked
 * table. Init finds the link behind a control, column or field; SetFicha copies the owner's record
 * into m_ficha, and searching and stepping work on that copy until the owner fetches the link with
 * GetFichaMaestro. A link to a static table has no master record, so GetMaestro gives null there
 * and the searching methods go through the items of m_estatica. For other links they fall back on
 * ZEditorMaestro, which moves the master and calls Elegido to carry it into the link field.
 */
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"

#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/TitanCol.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/Parecido.h"
#include "core/script/ZRegister.h"
#include "core/store/ZCMapEstibador.h"

#include <QApplication>
#include <QFocusEvent>
#include <QLineEdit>

ZBoundFieldEdit::ZBoundFieldEdit(QWidget* padre) : ZEditorMaestro(padre, true) {}

ZBoundFieldEdit::~ZBoundFieldEdit() = default;

// Must run before SetFicha, which looks for m_enlace in the record. When the object leads to no
// link it returns before Configura and leaves m_enlace unset.
void ZBoundFieldEdit::Init(const ZCMapObjeto* objeto, ZCProcesador* procesador)
{
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = nullptr;
    switch (objeto->GetTipo()) {
    case moControl:
        enlace = GetCampoPunteroContenidoControl(objeto, &visible);
        SetModoValidar(GetModoValidarEnlazadoControl(objeto));
        break;
    case moColumna:
        enlace = GetCampoPunteroContenidoColumna(objeto, &visible);
        SetModoValidar(GetModoValidarEnlazadoColumna(objeto));
        break;
    case moTitanCol: enlace = GetCampoPunteroContenidoTitanCol(objeto, &visible); break;
    // A field by itself names no visible field, so NAME is taken where the linked table has one.
    case moCampo: {
        enlace = objeto;
        const ZCMapObjeto* tabla = GetMapTablaEnlazada(objeto);
        if (tabla && tabla->GetObjeto(moCampo, ZCIdentificadorPrimario("NAME")))
            visible = ZCIdentificadorPrimario("NAME");
        break;
    }
    default: break;
    }
    if (!enlace)
        return;
    m_enlace = enlace->GetIdentificador();
    if (GetTipoCampoPuntero(enlace) == cpEstatica)
        m_estatica = GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(enlace));
    // Without a visible field the code is shown and searched.
    Configura(objeto, procesador, visible.IsEmpty() ? ZCIdentificadorPrimario("ID") : visible);
}

// Gives -1 until SetFicha has brought a record, which the other methods take as nothing to do.
int ZBoundFieldEdit::PosicionEnlace() const
{
    return m_ficha && m_ficha->GetRegistro() ? m_ficha->GetRegistro()->GetDiseno().PosicionCampo(m_enlace) : -1;
}

// The owner's record stays untouched, as the editor works on a copy. A null record, or one without
// a register, drops the copy; one of the same table is copied into the existing object, and one of
// another table gets a new object.
void ZBoundFieldEdit::SetFicha(ZCFicha* ficha)
{
    const auto* cliente = qobject_cast<ZCClientFicha*>(ficha);
    // Worked out against the old copy, before it is overwritten below: tecleando means that
    // somebody is typing on this very record.
    const bool tecleando = EstaTecleando() && m_ficha && cliente && cliente->GetDir() == m_ficha->GetDir();
    const bool otra = !m_ficha || !cliente || cliente->GetDir() != m_ficha->GetDir();
    // The link as it was. Compared at the end, it shows whether the same record came back with
    // another choice.
    const ZCDato antes = GetDatoCampoFicha();
    if (!cliente || !cliente->GetRegistro())
        m_ficha.reset();
    else if (m_ficha && m_ficha->GetTabla() == cliente->GetTabla())
        m_ficha->CopyFrom(cliente);
    else
        m_ficha = std::make_unique<ZCClientFicha>(*cliente);
    if (m_ficha && !m_estatica) {
        m_ficha->TicarMaestro(m_enlace);
        // The one that it has read may have been changed since.
        if (GetMaestro() && GetMaestro()->GetDir())
            GetMaestro()->Refresh();
    }
    // When the same record comes again the remembered choice stays, so a later search can still
    // return to it.
    if (otra)
        RecuerdaElegida();
    // What is being typed stays, unless somebody has chosen another record meanwhile.
    if (!tecleando || !(antes == GetDatoCampoFicha()))
        UpdateControl();
}

void ZBoundFieldEdit::Elige(ZCFicha& con)
{
    SetFicha(&con);
    Toma();
}

// The link goes over by its position in this copy, so the caller's record must be of the same
// table. A static link is a plain code; a master without a record number is passed as null.
void ZBoundFieldEdit::GetFichaMaestro(ZCFicha* ficha)
{
    const int i = PosicionEnlace();
    if (i < 0)
        return;
    ZCClientFicha* maestro = GetMaestro();
    if (m_estatica)
        ficha->SetCampo(i, GetDatoCampoFicha());
    else
        ficha->SetMaestro(i, maestro && maestro->GetDir() ? maestro : nullptr);
}

// Without a record or link it is an empty text, so SetFicha can compare before and after without
// asking first.
ZCDato ZBoundFieldEdit::GetDatoCampoFicha() const
{
    ZCDato valor{QString()};
    if (PosicionEnlace() >= 0)
        m_ficha->GetRegistro()->GetCampo(PosicionEnlace(), valor);
    return valor;
}

QStringList ZBoundFieldEdit::GetPadresDelEnlace() const
{
    return PosicionEnlace() >= 0 ? PadresDelEnlace(*m_ficha->GetRegistro(), PosicionEnlace()) : QStringList();
}

// Gives one text for each ascendant field, in the order of the design: parents that hold 7 and 3
// give "7" and "3".
QStringList ZBoundFieldEdit::PadresDelEnlace(const ZCRegistro& registro, int enlace)
{
    QStringList padres;
    for (const int campo : registro.GetDiseno().GetCampo(enlace).ascendientes) {
        padres.append(QString());
        registro.GetCampo(campo, padres.last());
    }
    return padres;
}

ZCClientFicha* ZBoundFieldEdit::GetMaestro()
{
    return m_ficha && !m_estatica ? qobject_cast<ZCClientFicha*>(m_ficha->GetFichaMaestro(m_enlace)) : nullptr;
}

// With a row, CalculaFormula uses the calculator of that record; null sends it to that of the
// processor.
ZCFicha* ZBoundFieldEdit::GetFila() { return m_objeto && m_objeto->GetTipo() == moColumna ? m_ficha.get() : nullptr; }

// A static link is done already, since EligeItem writes straight into the field. A master without
// a record number means that it was emptied, and the link is emptied with it.
void ZBoundFieldEdit::Elegido()
{
    const int i = PosicionEnlace();
    if (i < 0 || m_estatica)
        return;
    if (GetMaestro() && GetMaestro()->GetDir())
        m_ficha->FichaMaestroToCampo(i);
    else
        m_ficha->SetMaestro(i, nullptr);
}

/// Whether people can choose the link in a control or column beside this one.
static bool SeEligeAlLado(ZCFicha& ficha, const ZCMapObjeto* objeto, const ZCMapObjeto* enlace)
{
    // An empty or failing condition gives sinElla. The active condition passes true and the
    // read-only one false, so a formula in doubt counts as a control that people can edit.
    const auto cumple = [&ficha](const ZCFormula& condicion, bool sinElla) {
        const bool si = !condicion.isEmpty() && !ficha.GetCalculador()->Calcular(condicion).GetValor().IsZero();
        return condicion.isEmpty() || !ficha.GetCalculador()->GetUltimoError().isEmpty() ? sinElla : si;
    };
    // A field has no neighbours to look at, so for moCampo, or without a parent object, the list
    // is empty and the answer is false.
    const ZCSublista todos = objeto && objeto->GetObjetoPadre() && objeto->GetTipo() != moCampo
                                 ? GetSubObjetos(objeto->GetObjetoPadre(), objeto->GetTipo())
                                 : ZCSublista();
    return std::any_of(todos.cbegin(), todos.cend(), [&](const ZCMapObjeto* otro) {
        switch (otro->GetTipo()) {
        case moControl:
            return PuedeEditarCampoOrVariableControl(otro) &&
                   GetCampoPunteroContenidoControl(otro, nullptr) == enlace &&
                   cumple(GetCondicionActivoControl(otro), true) && !cumple(GetSoloLecturaControl(otro), false);
        case moColumna:
            return EsEditableCuerpoColumna(otro) && GetCampoPunteroContenidoColumna(otro, nullptr) == enlace;
        case moTitanCol:
            return GetEditorTitanCol(otro) != edtNinguno && GetCampoPunteroContenidoTitanCol(otro, nullptr) == enlace;
        default: return false;
        }
    });
}

ZEditorMaestro::Padres ZBoundFieldEdit::GetPadres()
{
    return GetMaestro() ? PadresElegidos(*m_ficha, PosicionEnlace(), m_objeto) : Padres();
}

// Pairs the ascendants of the link with the parent fields of the master's code, so that each value
// of this record stands beside the field of the linked table that it limits.
ZEditorMaestro::Padres ZBoundFieldEdit::PadresElegidos(ZCFicha& ficha, int enlace, const ZCMapObjeto* objeto)
{
    Padres padres;
    const ZCRegistro& registro = *ficha.GetRegistro();
    const ZCFicha* maestro = ficha.GetFichaMaestro(registro.GetDiseno().GetCampo(enlace).id);
    if (!maestro || !maestro->GetRegistro())
        return padres;
    const QVector<int>& enlaces = registro.GetDiseno().GetCampo(enlace).ascendientes;
    const QVector<int>& codigo = maestro->GetRegistro()->GetDiseno().GetPadresCodigo();
    // Stops at the first empty parent, because an index is searched by its leading parts without a
    // gap. When both designs differ in the number of parents nothing is taken.
    for (int i = 0; enlaces.size() == codigo.size() && i < enlaces.size() && !registro.IsEmpty(enlaces.at(i)); ++i) {
        padres.campos.append(codigo.at(i));
        padres.valores.append(ZCDato());
        registro.GetCampo(enlaces.at(i), padres.valores.last());
        const ZCIdentificadorPrimario& id = registro.GetDiseno().GetCampo(enlaces.at(i)).id;
        // Counts up to the last parent that can be chosen beside this one: with three parents of
        // which just the second can, aMano is 2 and takes in the first too.
        if (SeEligeAlLado(ficha, objeto, ficha.GetTabla()->GetObjeto(moCampo, id)))
            padres.aMano = i + 1;
    }
    return padres;
}

bool ZBoundFieldEdit::IsValid() const { return EstaVacio() ? m_modo != NoPermiteVacio : !EstaSinFicha(); }

// Static tables

int ZBoundFieldEdit::PosicionItem() const
{
    // Codes are compared exactly, so one that the table lacks, or has in other case, gives -1.
    const QString codigo = GetDatoCampoFicha().GetTexto();
    const ZCSublista items = GetSubObjetos(m_estatica, moTablaEstaticaItem);
    for (int i = 0; i < items.size(); ++i) {
        if (items.at(i)->GetIdentificador().GetTexto() == codigo)
            return i;
    }
    return -1;
}

// An i without an item, such as the -1 from Vacia, writes an empty code.
void ZBoundFieldEdit::EligeItem(int i)
{
    const ZCMapObjeto* item = GetSubObjeto(m_estatica, moTablaEstaticaItem, i);
    m_ficha->SetCampo(PosicionEnlace(), item ? item->GetIdentificador().GetTexto() : QString());
}

QString ZBoundFieldEdit::GetTextoElegido()
{
    if (!m_estatica || PosicionEnlace() < 0)
        return ZEditorMaestro::GetTextoElegido();
    // A code that the table lacks is shown as it stands instead of an empty line.
    const ZCMapObjeto* item = GetSubObjeto(m_estatica, moTablaEstaticaItem, PosicionItem());
    return item ? item->GetNombre() : GetDatoCampoFicha().GetTexto();
}

bool ZBoundFieldEdit::BuscaTexto(const QString& texto, bool comienzo)
{
    if (!m_estatica)
        return ZEditorMaestro::BuscaTexto(texto, comienzo);
    const ZCSublista items = GetSubObjetos(m_estatica, moTablaEstaticaItem);
    int elegido = -1;
    // The score to beat. With comienzo whatever is above parecidoNada will do; without it the
    // match must be better than a mere beginning. Just a higher score replaces the best, so the
    // first of equals wins.
    int mejor = comienzo ? parecidoNada : parecidoComienzo;
    const bool porCodigo = m_visible == ZCIdentificadorPrimario("ID");
    for (int i = 0; i < items.size() && PosicionEnlace() >= 0; ++i) {
        const bool esSuCodigo =
            porCodigo && !items.at(i)->GetIdentificador().GetTexto().compare(texto, Qt::CaseInsensitive);
        // A matching code outranks even an equal name: typing A finds the item with the code A
        // before one that is named A.
        const int suyo = esSuCodigo ? parecidoIgual + 1 : Parecido(texto, items.at(i)->GetNombre());
        if (suyo > mejor) {
            mejor = suyo;
            elegido = i;
        }
    }
    if (elegido >= 0)
        EligeItem(elegido);
    return elegido >= 0;
}

void ZBoundFieldEdit::Vacia()
{
    if (!m_estatica)
        ZEditorMaestro::Vacia();
    else if (PosicionEnlace() >= 0)
        EligeItem(-1);
}

bool ZBoundFieldEdit::Avanza(int pasos)
{
    if (!m_estatica)
        return ZEditorMaestro::Avanza(pasos);
    // Goes one item whatever the size of pasos. With nothing chosen PosicionItem gives -1, so
    // forward leads to item 0 and backward to -2, which is refused.
    const int i = PosicionItem() + (pasos > 0 ? 1 : -1);
    const bool hay = PosicionEnlace() >= 0 && i >= 0 && i < m_estatica->GetNumeroObjetos(moTablaEstaticaItem);
    if (hay)
        EligeItem(i);
    return hay;
}

void ZBoundFieldEdit::focusOutEvent(QFocusEvent* evento)
{
    // The base class settles what was typed, and whoever hears of it may delete the editor.
    const QPointer<ZBoundFieldEdit> vive(this);
    ZEditorMaestro::focusOutEvent(evento);
    if (!vive || m_modo == NoValidar || IsValid() || !HaSalido(evento))
        return;
    // A surrounding view may count the widget that has the focus now as a way out; then people may
    // leave with the line as it is.
    for (QWidget* w = parentWidget(); w; w = w->parentWidget()) {
        const auto* vista = qobject_cast<ZCPVControl*>(w);
        if (vista && vista->EsSalida(QApplication::focusWidget()))
            return;
    }
    // The beep tells people why they are back here, so it sounds when the focus has really
    // returned.
    if (ZCPVControl::DevuelveFoco(this))
        QApplication::beep();
}

// Scripts

bool ZBoundFieldEdit::getMasterRegister(ZRegister* pRegister)
{
    ZCClientFicha* maestro = GetMaestro();
    if (!pRegister || !maestro || !maestro->GetDir())
        return false;
    // A register without a table gets that of the master; one that already has another table is
    // refused below.
    if (!pRegister->GetProcesador())
        pRegister->InitTable(maestro->GetTabla()->GetFullID());
    ZCFicha* suya = pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    if (!suya || suya->GetTabla() != maestro->GetTabla())
        return false;
    suya->CopyFrom(maestro);
    return true;
}

bool ZBoundFieldEdit::setMasterRegister(ZRegister* pRegister)
{
    ZCFicha* suya = pRegister && pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    ZCClientFicha* maestro = GetMaestro();
    if (!suya || !maestro || suya->GetTabla() != maestro->GetTabla())
        return false;
    // The copy takes the master first; Toma then runs Elegido, which carries it into the link
    // field, and tells the owner by valueChanged.
    m_ficha->SetMaestro(PosicionEnlace(), suya);
    Toma();
    return true;
}

#include "moc_ZBoundFieldEdit.cpp"
