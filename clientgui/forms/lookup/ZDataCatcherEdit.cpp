/*
 * Finds a record of the table that a control or column names and keeps it in m_maestro, with no
 * link field behind it. Init creates that record and leaves it null when the table gives no
 * register, which the script calls check. Typing and stepping are those of ZEditorMaestro until a
 * script gives a list with setRegisterList; from then on BuscaTexto and Avanza stay within that
 * list, up to cancelRegisterList. The owner hears of a new record by valueChanged.
 */
#include "clientgui/forms/lookup/ZDataCatcherEdit.h"

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Control.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"

ZDataCatcherEdit::ZDataCatcherEdit(QWidget* padre) : ZEditorMaestro(padre, false) {}

ZDataCatcherEdit::~ZDataCatcherEdit() = default;

void ZDataCatcherEdit::Init(const ZCMapObjeto* objeto, ZCProcesador* procesador)
{
    const bool control = objeto->GetTipo() == moControl;
    const ZCIdentificadorRef& tabla = control ? GetTablaApuntadaControl(objeto) : GetTablaApuntadaColumna(objeto);
    m_maestro = std::make_unique<ZCClientFicha>(ProcesadorClient_GetSucursal(procesador), tabla);
    // Without a register there are no fields to search or show, and null tells the later calls so.
    if (!m_maestro->GetRegistro())
        m_maestro.reset();
    Configura(objeto, procesador,
              control ? GetIDCampoDeLaTablaApuntadaControl(objeto) : GetIDCampoDeLaTablaApuntadaColumna(objeto));
}

// Emits nothing, so an owner can fill the editor without hearing of it; setRegister adds the
// signal for scripts.
void ZDataCatcherEdit::SetFicha(ZCFicha* ficha)
{
    if (m_maestro && ficha)
        m_maestro->CopyFrom(ficha);
    else if (m_maestro)
        m_maestro->Init();
    UpdateControl();
}

bool ZDataCatcherEdit::getRegister(ZRegister* pRegister)
{
    if (!pRegister || !m_maestro)
        return false;
    if (!pRegister->GetProcesador())
        pRegister->InitTable(m_maestro->GetTabla()->GetFullID());
    ZCFicha* suya = pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    if (!suya || suya->GetTabla() != m_maestro->GetTabla())
        return false;
    suya->CopyFrom(m_maestro.get());
    return true;
}

bool ZDataCatcherEdit::setRegister(ZRegister* pRegister)
{
    ZCFicha* suya = pRegister && pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    if (!suya || !m_maestro || suya->GetTabla() != m_maestro->GetTabla())
        return false;
    SetFicha(suya);
    emit valueChanged();
    return true;
}

void ZDataCatcherEdit::setRegisterList(ZCZintraRegisterListObjectForScript* pZRL)
{
    const ZCProcesadorLista* suya = pZRL ? pZRL->GetProcesador() : nullptr;
    // The list needs a view to stand in, and record numbers of another table would lead to other
    // records here.
    if (suya && m_maestro && hasListDataView() && suya->GetTabla() == m_maestro->GetTabla())
        Puerta([&] { PonLista(suya->GetTabladir()); });
}

void ZDataCatcherEdit::cancelRegisterList()
{
    Puerta([this] { QuitaLista(); });
}

bool ZDataCatcherEdit::BuscaTexto(const QString& texto, bool comienzo)
{
    if (!TieneLista())
        return ZEditorMaestro::BuscaTexto(texto, comienzo);
    // From the selected one on, and then those before it.
    const ZCProcesadorLista* lista = GetLista();
    const QVector<quint32>& dirs = lista->GetTabladir().GetDirs();
    // With the records 5, 7, 9 and 11 and the selection at place 2, the search goes through 9, 11,
    // 5 and 7. Without a selection it starts at the first.
    const int desde = qBound(0, lista->GetPosicion(), dirs.size());
    ZCTabladir girada;
    girada.SetDirs(dirs.mid(desde) + dirs.mid(0, desde));
    return EligeDe(girada, texto, comienzo);
}

// A column keeps a text that was not found, for people to correct; a control does so when it has a
// formula for the result.
bool ZDataCatcherEdit::SeConserva() const
{
    return m_objeto && (m_objeto->GetTipo() != moControl || TieneFormulaResultTablaApuntadaControl(m_objeto));
}

bool ZDataCatcherEdit::Avanza(int pasos)
{
    if (!TieneLista())
        return ZEditorMaestro::Avanza(pasos);
    const ZCTabladir& lista = GetLista()->GetTabladir();
    // Without a record the start lies just outside the list: at -1 going forward, so that one step
    // gives row 0, and at the count going back, so that one step gives the last row.
    const int ahora = m_maestro->GetDir() ? lista.LocalizarDir(m_maestro->GetDir())
                      : pasos > 0         ? -1
                                          : int(lista.count());
    // Steps beyond an end stop at the row there. Who stands on it already gets false, and so does
    // an empty list, before at() is reached.
    const int fila = qBound(0, ahora + pasos, int(lista.count()) - 1);
    return fila != ahora && lista.count() && m_maestro->Leer(lista.at(unsigned(fila)));
}

#include "moc_ZDataCatcherEdit.cpp"
