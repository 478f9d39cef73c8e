/*
 * Lets scripts handle a list of records of one table: fill it, combine it, save it, read its
 * records and move to related lists. The work is done by a ZCProcesadorLista, which is either lent
 * by the caller or owned, and most methods reach it through ConLista, which gives an empty result
 * while there is none. A list made from a root has no table until setTable or one of the loads
 * from a file or bytes succeeds. The record being read and the last related list hang from that
 * processor, so Suelta must drop them before it.
 */
#include "core/script/ZCZintraRegisterListObjectForScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ProcesoDeScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/files/FicherosScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"

#include <QSaveFile>

// Written first by Escribe and demanded first by Lee; with another value, the lists already saved
// would be refused.
static constexpr qint32 Firma = qint32(0x8FB26774);

// Begins without a processor, so everything is empty until setTable. It will own the one that
// setTable creates.
ZCZintraRegisterListObjectForScript::ZCZintraRegisterListObjectForScript(ZCZintraRootObjectForScript* raiz)
    : m_raiz(raiz), m_bPropietario(true)
{
    EsDeCpp(this);
}

// Works on a processor that belongs to someone else, and does not delete it unless SetPropietario
// says otherwise, as Hija does.
ZCZintraRegisterListObjectForScript::ZCZintraRegisterListObjectForScript(ZCProcesadorLista* procesador)
    : m_procesador(procesador), m_bPropietario(false)
{
    EsDeCpp(this);
}

ZCZintraRegisterListObjectForScript::~ZCZintraRegisterListObjectForScript()
{
    // The parts made by multiSplit are children. They go here, while this object is still whole;
    // QObject's destructor would delete them only after the members were gone.
    qDeleteAll(children());
    Suelta();
}

ZCZintraRegisterListObjectForScript* ZCZintraRegisterListObjectForScript::Hija(ZCProcesadorLista* procesador,
                                                                               ZCProcesador* padre)
{
    // The processor may be null, and the list then exists but has no table.
    if (procesador)
        procesador->SetProcesadorPadre(padre);
    auto* lista = new ZCZintraRegisterListObjectForScript(procesador);
    // The constructor used here takes the processor as lent, so ownership must be passed on
    // explicitly. The new list itself belongs to the caller: multiSplit gives it a parent and
    // Navega keeps it in m_navegante.
    lista->SetPropietario(true);
    return lista;
}

void ZCZintraRegisterListObjectForScript::registra(QScriptEngine* motor)
{
    RegistraClaseScript<ZCZintraRegisterListObjectForScript>(motor, "ZRegisterList",
                                                             NuevoDeRaiz<ZCZintraRegisterListObjectForScript>);
    RegistraObjetoConDuenoScript<ZCZintraRegisterListObjectForScript>(motor);
    // Lets a QList of lists, such as the result of multiSplit, reach the script as an array.
    qScriptRegisterSequenceMetaType<QList<ZCZintraRegisterListObjectForScript*>>(motor);
}

template<class F>
auto ZCZintraRegisterListObjectForScript::ConLista(F f) -> decltype(f(std::declval<ZCProcesadorLista&>()))
{
    // The default of whatever f returns: 0, false, null or an empty list, and nothing for void.
    if (!m_procesador)
        return decltype(f(*m_procesador))();
    // An exception is parked in the main processor and not in this object.
    return LlamadaScript(*this, m_procesador->GetProcesadorPrincipal()->m_excepcionScript,
                         [&] { return f(*m_procesador); });
}

const ZCMapObjeto* ZCZintraRegisterListObjectForScript::GetTabla() const
{
    return m_procesador ? m_procesador->GetTabla() : nullptr;
}

template<class T>
bool ZCZintraRegisterListObjectForScript::MismaTabla(const T* otro) const
{
    // Tables are compared by address, and a list without a table matches nothing, not even another
    // one without a table.
    return GetTabla() && otro && otro->GetProcesador() && otro->GetProcesador()->GetTabla() == GetTabla();
}

// The table

void ZCZintraRegisterListObjectForScript::Suelta()
{
    // The related list and the record have this processor as their parent, so they go first. The
    // pointer is cleared at the end even when the processor was only lent, and later calls then
    // see an empty list.
    LimpiarNavegante();
    m_ficha.reset();
    if (m_bPropietario)
        delete m_procesador;
    m_procesador = nullptr;
}

void ZCZintraRegisterListObjectForScript::LimpiarNavegante() { m_navegante.reset(); }

bool ZCZintraRegisterListObjectForScript::setTable(const ZCIdentificadorRef& tabla)
{
    // Only a list made from a root can change its table. Any other keeps the one it has, and the
    // result tells whether there is a table, not whether it is the one asked for.
    if (m_raiz) {
        // The old contents go before the new processor is created, so an unknown table leaves the
        // list without one.
        Suelta();
        m_procesador = m_raiz->CrearProcesadorLista(tabla);
        if (m_procesador)
            m_procesador->SetProcesadorPadre(m_raiz->GetProcesador());
    }
    return GetTabla();
}

bool ZCZintraRegisterListObjectForScript::setTable(const QString& szIdRefTable)
{
    ZCIdentificadorRef tabla;
    // A text that cannot be converted stops here and leaves the present table and contents alone.
    return GetEstibador()->ConvertStringToIdRef(szIdRefTable, tabla) && setTable(tabla);
}

ZCInfoTableObjectForScript* ZCZintraRegisterListObjectForScript::tableInfo()
{
    // Without a table the script still gets an object to ask, not null.
    return GetTabla() ? GetTabla()->GetTableInfo() : ZCInfoTableObjectForScript::Nulo();
}

// Storage

bool ZCZintraRegisterListObjectForScript::Lee(QDataStream& s)
{
    qint32 firma = 0;
    QString titulo;
    ZCIdentificadorRef tabla;
    s >> firma;
    // A stream that is too short leaves 0 here, which is refused as well.
    if (firma != Firma)
        return false;
    // The order must match Escribe: mark, title, table and then the record numbers.
    s >> titulo >> tabla;
    QVector<quint32> dirs;
    LeeLista(s, dirs);
    // Everything is read before setTable, so a truncated stream does not touch the present list.
    // The identifiers are compared because a list without a root answers true from setTable while
    // keeping its own table.
    if (s.status() != QDataStream::Ok || !setTable(tabla) || GetTabla()->GetFullID() != tabla)
        return false;
    m_szTitulo = titulo;
    ConLista([&](ZCProcesadorLista& lista) {
        for (const quint32 n : qAsConst(dirs))
            lista.AddDir(n);
    });
    return true;
}

void ZCZintraRegisterListObjectForScript::Escribe(QDataStream& s)
{
    // Saves the numbers of the records, not their contents. Needs a table: saveToFile and
    // saveToData test it before calling.
    s << Firma << m_szTitulo << GetTabla()->GetFullID() << m_procesador->GetTabladir().GetDirs();
}

bool ZCZintraRegisterListObjectForScript::loadFromFile(const QString& szPathFile)
{
    QFile fichero(szPathFile);
    QDataStream s(&fichero);
    // The stream may be built over a file still closed, as nothing is read until the permission
    // and the opening have succeeded.
    return PuedeTocar(szPathFile) && fichero.open(QIODevice::ReadOnly) && Lee(s);
}

bool ZCZintraRegisterListObjectForScript::saveToFile(const QString& szPathFile)
{
    QSaveFile fichero(szPathFile);
    // QSaveFile writes to a temporary file beside the target, so a failure keeps the old one. This
    // allows writing straight to the target where the directory does not admit new files, without
    // that protection.
    fichero.setDirectWriteFallback(true);
    if (!GetTabla() || !PuedeTocar(szPathFile) || !fichero.open(QIODevice::WriteOnly))
        return false;
    QDataStream s(&fichero);
    Escribe(s);
    // After a write error the replacement is not tried, and QSaveFile discards what was written
    // when it is destroyed.
    return s.status() == QDataStream::Ok && Reemplaza(fichero);
}

bool ZCZintraRegisterListObjectForScript::loadFromData(const QByteArray& baBuffer)
{
    QDataStream s(baBuffer);
    return Lee(s);
}

QByteArray ZCZintraRegisterListObjectForScript::saveToData()
{
    QByteArray bytes;
    // Without a table the result is empty, and loadFromData refuses it for lack of the mark.
    if (GetTabla()) {
        QDataStream s(&bytes, QIODevice::WriteOnly);
        Escribe(s);
    }
    return bytes;
}

bool ZCZintraRegisterListObjectForScript::load(const QString& szIDPrimarioIndice, const QVariantList& avKeyPartsResol)
{
    return ConLista([&](ZCProcesadorLista& lista) {
        // Emptied before the search, so a load that fails or finds nothing leaves an empty list
        // and not the former one.
        lista.ClearTabladir();
        if (!GetTabla())
            return false;
        QList<ZCDato> valores;
        for (const QVariant& valor : avKeyPartsResol)
            valores.append(DatoDeScript(valor));
        // The search returns a separate processor that is deleted at the end of this block; its
        // records are taken over before that.
        const std::unique_ptr<ZCProcesadorLista> hallada(
            lista.CargarLista(GetTabla()->GetFullID(), ZCIdentificadorPrimario(szIDPrimarioIndice), valores));
        if (!hallada || !hallada->GetTabladir().count())
            return false;
        lista.SetTabladir(hallada->CapturaTabladir());
        return true;
    });
}

// Contents

int ZCZintraRegisterListObjectForScript::size()
{
    return ConLista([](ZCProcesadorLista& lista) { return int(lista.GetTabladir().count()); });
}

int ZCZintraRegisterListObjectForScript::pos()
{
    return ConLista([](ZCProcesadorLista& lista) { return lista.GetPosicion(); });
}

void ZCZintraRegisterListObjectForScript::clear()
{
    ConLista([](ZCProcesadorLista& lista) { lista.ClearTabladir(); });
}

void ZCZintraRegisterListObjectForScript::invert()
{
    ConLista([](ZCProcesadorLista& lista) { lista.InvertirOrden(); });
}

void ZCZintraRegisterListObjectForScript::sort(const QString& szIdCompuestoCampo)
{
    sort(QStringList(szIdCompuestoCampo));
}

void ZCZintraRegisterListObjectForScript::sort(const QStringList& aszIdCompuestoCampo)
{
    ConLista([&](ZCProcesadorLista& lista) { lista.Ordenar(aszIdCompuestoCampo, false, nullptr); });
}

void ZCZintraRegisterListObjectForScript::append(ZRegister* pZR)
{
    // Record numbers mean something only within their table, so a record of another one is ignored
    // without an error.
    if (MismaTabla(pZR))
        ConLista([&](ZCProcesadorLista& lista) { lista.AddDir(pZR->GetDir()); });
}

void ZCZintraRegisterListObjectForScript::append(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (MismaTabla(pZRL))
        ConLista([&](ZCProcesadorLista& lista) { lista.Anadir(pZRL->m_procesador->GetTabladir(), false); });
}

void ZCZintraRegisterListObjectForScript::cross(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (MismaTabla(pZRL))
        ConLista([&](ZCProcesadorLista& lista) { lista.Cruzar(pZRL->m_procesador->GetTabladir()); });
}

void ZCZintraRegisterListObjectForScript::remove(ZRegister* pZR)
{
    // Number 0 stands for no record. One entry is removed even if the record is repeated, and
    // removeAt ignores a position outside the list.
    if (MismaTabla(pZR) && pZR->GetDir())
        removeAt(m_procesador->GetTabladir().LocalizarDir(pZR->GetDir()));
}

void ZCZintraRegisterListObjectForScript::remove(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (MismaTabla(pZRL))
        ConLista([&](ZCProcesadorLista& lista) { lista.Quitar(pZRL->m_procesador->GetTabladir()); });
}

void ZCZintraRegisterListObjectForScript::removeAt(int nIndex)
{
    ConLista([&](ZCProcesadorLista& lista) {
        // With 3 entries, 0 to 2 are removed and any other position does nothing.
        if (nIndex >= 0 && unsigned(nIndex) < lista.GetTabladir().count())
            lista.RemoveDirAt(unsigned(nIndex), 1);
    });
}

ZRegister* ZCZintraRegisterListObjectForScript::LeeFicha(int pos, bool bloquea)
{
    return ConLista([&](ZCProcesadorLista& lista) -> ZRegister* {
        // One record object serves all the reads of this list: each readAt or readLockingAt
        // overwrites what the one before returned. It is created on the first read and lasts until
        // Suelta.
        if (!m_ficha) {
            ZCProcesadorFicha* procesador = lista.CrearProcesadorFichaMismaTabla();
            if (!procesador)
                return nullptr;
            procesador->SetProcesadorPadre(&lista);
            m_ficha = std::make_unique<ZRegister>(procesador);
            // Makes the record delete its processor, which was created just for it.
            m_ficha->SetPropietario(true);
        }
        // What cannot be read leaves the record empty, so that nobody writes the one before it.
        ZCFicha& ficha = *m_ficha->GetProcesador()->GetFicha();
        ficha.Init();
        const bool dentro = pos >= 0 && unsigned(pos) < lista.GetTabladir().count();
        const zdir n = dentro ? lista.GetTabladir().at(unsigned(pos)) : 0;
        // The error is set before reading and cleared only on success. In a list of 3, position 3
        // is out of range; position 1 holding number 0 is a null record; any other starts as a
        // failed read, locking or plain.
        m_ficha->SetError(!dentro   ? ZRegister::ErrorIndexOutOfRange
                          : !n      ? ZRegister::ErrorNullDir
                          : bloquea ? ZRegister::ErrorReadLocking
                                    : ZRegister::ErrorRead);
        const unsigned int trn = lista.GetProcesadorPrincipal()->m_nTransaccion;
        // Locking needs a transaction. With trn at 0 nothing is read, and the record stays empty
        // with ErrorReadLocking.
        if (n && (bloquea ? trn && m_ficha->LockLeer(n, trn) : ficha.Leer(n)))
            m_ficha->SetError(ZRegister::ErrorNone);
        return m_ficha.get();
    });
}

ZRegister* ZCZintraRegisterListObjectForScript::readAt(int nIndex) { return LeeFicha(nIndex, false); }
ZRegister* ZCZintraRegisterListObjectForScript::readLockingAt(int nIndex) { return LeeFicha(nIndex, true); }

QList<ZCZintraRegisterListObjectForScript*>
ZCZintraRegisterListObjectForScript::multiSplit(const QString& szIdCompuestoCampo)
{
    return ConLista([&](ZCProcesadorLista& lista) {
        QList<ZCZintraRegisterListObjectForScript*> partes;
        QList<ZCTabladir> listas;
        QList<ZCDato> valores;
        // Fills two lists in parallel: valores.at(i) is the value shared by listas.at(i), and
        // becomes the title of that part.
        lista.MultiPartir(szIdCompuestoCampo, listas, valores);
        for (int i = 0; i < listas.size(); ++i) {
            // They outlive a change of this list's table.
            ZCProcesadorLista* procesador = lista.CrearProcesadorLista(GetTabla()->GetFullID());
            // The parts already made are still returned.
            if (!procesador)
                break;
            procesador->SetTabladir(listas.at(i));
            // The parent is the main processor and not this list's, which setTable may delete
            // while the parts live on.
            ZCZintraRegisterListObjectForScript* parte = Hija(procesador, lista.GetProcesadorPrincipal());
            parte->setTitle(valores.at(i).GetTexto());
            // From here the part belongs to this list and goes with it, not with the next
            // multiSplit.
            parte->setParent(this);
            partes.append(parte);
        }
        return partes;
    });
}

// The run

ZCDato ZCZintraRegisterListObjectForScript::Variable(const QString& id)
{
    // Braces are needed: with parentheses this line would declare a function.
    ZCDato valor{QString()};
    if (m_procesador && m_procesador->m_pRunVariables)
        m_procesador->m_pRunVariables->LeeDato(ZCIdentificadorPrimario(id), valor);
    return valor;
}

ZCDato ZCZintraRegisterListObjectForScript::Sistema(int n)
{
    return m_procesador && m_procesador->m_pCalculador ? m_procesador->m_pCalculador->GetVariableSistema(n)
                                                       : ZCDato(QString());
}

/// Keeps a list that has been loaded, or an empty one of the table.
ZCZintraRegisterListObjectForScript* ZCZintraRegisterListObjectForScript::Navega(ZCProcesadorLista* lista,
                                                                                 const ZCIdentificadorRef& tabla)
{
    // Called from inside ConLista, so m_procesador is not null. The result belongs to this list
    // and lasts until the next loadPlurals, loadMasters or change of table; scripts must not
    // expect two at once.
    m_navegante.reset(Hija(lista ? lista : m_procesador->CrearProcesadorLista(tabla), m_procesador));
    return m_navegante.get();
}

ZCZintraRegisterListObjectForScript*
ZCZintraRegisterListObjectForScript::loadPlurals(const QString& szIDPrimarioHistorico)
{
    // Drops the previous related list before loading, so it is gone even if this load fails.
    LimpiarNavegante();
    return ConLista([&](ZCProcesadorLista& lista) {
        const ZCIdentificadorPrimario id(szIDPrimarioHistorico);
        // Looked up only to learn the table of the empty list that Navega makes when nothing was
        // loaded. An unknown identifier leaves an empty table reference.
        const ZCMapObjeto* plural = GetTabla() ? GetTabla()->GetObjeto(moHistorico, id) : nullptr;
        return Navega(lista.CargarHistoricoTodos(id, true, false),
                      plural ? GetIDTablaHistorico(plural) : ZCIdentificadorRef());
    });
}

ZCZintraRegisterListObjectForScript* ZCZintraRegisterListObjectForScript::loadMasters(const QString& szIDPrimarioCampo)
{
    LimpiarNavegante();
    return ConLista([&](ZCProcesadorLista& lista) {
        const ZCIdentificadorPrimario id(szIDPrimarioCampo);
        const ZCMapObjeto* campo = GetTabla() ? GetTabla()->GetObjeto(moCampo, id) : nullptr;
        // The masters live in the table that the field links to, so an empty result is a list of
        // that one and not of this.
        return Navega(lista.CargarMaestros(id, false), campo ? GetIDTablaEnlazada(campo) : ZCIdentificadorRef());
    });
}

bool ZCZintraRegisterListObjectForScript::runProcess(const QString& szIDProceso)
{
    // ConLista would give up without a processor, but a process can be asked for before there is a
    // table. The exception is then parked in this object.
    std::exception_ptr& aparcada =
        m_procesador ? m_procesador->GetProcesadorPrincipal()->m_excepcionScript : m_excepcionScript;
    return LlamadaScript(*this, aparcada, [&] {
        return EjecutaProcesoDeScript(m_procesador, szIDProceso, "ZCZintraRegisterListObjectForScript");
    });
}
