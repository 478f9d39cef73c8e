/*
 * Calls functions of native libraries whose signatures are known only at run time, by way of
 * libffi. The constructor turns each function definition into a prepared call; the library is
 * loaded and a symbol resolved when first needed. RunFuncion puts the arguments into cells of
 * their native types, calls, and reads the result back into a ZCDato. Loading and resolving happen
 * under m_mutex, while an address already found is read from an atomic without the lock.
 */
#include "core/connectors/ZCDllRun.h"

#include "core/kinds/DllFuncion.h"
#include "core/kinds/DllFuncionParam.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QLibrary>
#include <QVarLengthArray>

#include <ffi.h>

#include <atomic>
#include <limits>
#include <vector>

namespace {

/// A value on its way to a function or back. Results narrower than a register fill an `ffi_arg`.
union Celda {
    ffi_arg registro;
    qint8 i8;
    qint16 i16;
    qint32 i32;
    qint64 i64;
    quint64 u64;
    long largo;
    float real;
    double doble;
    void* puntero;
};

// These tests rest on the order of the enum. Pointer types come after the plain ones and in the
// same order, those for text first, so that taking dllPunteroVoid away leaves the type pointed to.
constexpr bool EsPunteroDll(int tipo) { return tipo >= dllPunteroVoid; }
constexpr bool EsTextoDll(int tipo) { return tipo >= dllPunteroVoid && tipo <= dllPunteroUChar; }
/// What a pointer type points to.
constexpr int Apuntado(int tipo) { return tipo - dllPunteroVoid; }

/// Null for a type that nobody knows.
ffi_type* TipoFfi(int tipo)
{
    switch (tipo) {
    case dllVoid: return &ffi_type_void;
    case dllChar: return &ffi_type_schar;
    case dllUChar: return &ffi_type_uchar;
    case dllShort: return &ffi_type_sshort;
    case dllUShort: return &ffi_type_ushort;
    case dllInt: return &ffi_type_sint;
    case dllUInt: return &ffi_type_uint;
    case dllLong: return &ffi_type_slong;
    case dllULong: return &ffi_type_ulong;
    case dllLongLong: return &ffi_type_sint64;
    case dllULongLong: return &ffi_type_uint64;
    case dllBool: return &ffi_type_uint8;
    case dllFloat: return &ffi_type_float;
    case dllDouble: return &ffi_type_double;
    // All pointers travel alike. Any other value gives null, which callers must test before they
    // use the type.
    default: return tipo > dllDouble && tipo <= dllPunteroDouble ? &ffi_type_pointer : nullptr;
    }
}

// On x86-64 only the Win64 convention is told apart; the others, and all of them on another
// processor, go by the default of the platform.
ffi_abi ConvencionFfi(EMIConvencionDll convencion)
{
#ifdef __x86_64__
    constexpr int modoWin64 = 7;
    if (GetConvencionDllDyncall(convencion) == modoWin64)
        return FFI_WIN64;
#endif
    Q_UNUSED(convencion)
    return FFI_DEFAULT_ABI;
}

// A negative number keeps its bits, so that -1 gives 18446744073709551615. The rest go through
// toUInt64, which reaches beyond the range of qint64.
quint64 SinSigno(const ZCDecimal& n)
{
    const qint64 conSigno = n.toInt64();
    return conSigno < 0 ? quint64(conSigno) : n.toUInt64();
}

void PonNumero(int tipo, const ZCDato& dato, Celda& celda)
{
    const ZCDecimal* suyo = dato.GetNumero();
    const ZCDecimal n = suyo ? *suyo : dato.GetValor();
    switch (tipo) {
    case dllShort:
    // Both types share the cell because only the low 16 bits count: 65535 is kept as -1, which has
    // the same bits.
    case dllUShort: celda.i16 = qint16(n.toInt32()); break;
    case dllInt: celda.i32 = n.toInt32(); break;
    case dllUInt: {
        const qint64 entero = n.toInt64();
        // Takes the signed and the unsigned range together: -1 and 4294967295 leave the same bits,
        // while 5000000000 fits neither and gives 0.
        const bool cabe =
            entero >= std::numeric_limits<qint32>::min() && entero <= qint64(std::numeric_limits<quint32>::max());
        celda.i32 = cabe ? qint32(entero) : 0;
        break;
    }
    case dllLong: celda.largo = long(n.toInt64()); break;
    case dllULong: celda.largo = long(SinSigno(n)); break;
    case dllLongLong: celda.i64 = n.toInt64(); break;
    case dllULongLong: celda.u64 = SinSigno(n); break;
    case dllBool: celda.i8 = !n.IsZero(); break;
    case dllFloat: celda.real = n.toFloat(); break;
    case dllDouble: celda.doble = n.toDouble(); break;
    default: break;
    }
}

QString TextoDeChar(char c) { return QString(QLatin1Char(c)); }

/// The number of a plain type that stands at an address.
void LeeNumeroDll(int tipo, const void* donde, ZCDato& dato)
{
    // The argument serves only to name the type. Copying the bytes also works at an address that
    // is not aligned for it.
    const auto lee = [donde](auto valor) {
        memcpy(&valor, donde, sizeof valor);
        return valor;
    };
    switch (tipo) {
    case dllShort: dato.SetValor(int(lee(qint16()))); break;
    case dllUShort: dato.SetValor(int(lee(quint16()))); break;
    case dllInt: dato.SetValor(lee(int())); break;
    case dllUInt: dato.SetValor(lee(0U)); break;
    case dllLong: dato.SetValor(qint64(lee(0L))); break;
    case dllULong: dato.SetValor(quint64(lee(0UL))); break;
    case dllLongLong: dato.SetValor(lee(qint64())); break;
    case dllULongLong: dato.SetValor(lee(quint64())); break;
    case dllBool: dato.SetValor(int(lee(quint8()))); break;
    case dllFloat: dato.SetValor(ZCDecimal(lee(0.0F))); break;
    case dllDouble: dato.SetValor(ZCDecimal(lee(0.0))); break;
    default: break;
    }
}

void LeeResultado(int tipo, const Celda& celda, ZCDato& dato)
{
    if (EsTextoDll(tipo)) {
        // The text is copied up to its zero, and the function's own memory is not freed here. An
        // untyped pointer leaves the result empty.
        if (tipo != dllPunteroVoid)
            dato.SetTexto(QString::fromLatin1(static_cast<const char*>(celda.puntero)));
    } else if (EsPunteroDll(tipo)) {
        if (celda.puntero)
            LeeNumeroDll(Apuntado(tipo), celda.puntero, dato);
    } else {
        // libffi widens integers narrower than a register to a whole ffi_arg, so these are read
        // from registro and cut to their type: low bits 65535 give -1 as a short and 65535 as an
        // unsigned one. The types left to default fill the cell in their own size.
        switch (tipo) {
        case dllVoid: break;
        case dllChar:
        case dllUChar: dato.SetTexto(TextoDeChar(char(celda.registro))); break;
        case dllShort: dato.SetValor(int(qint16(celda.registro))); break;
        case dllUShort: dato.SetValor(unsigned(quint16(celda.registro))); break;
        case dllInt: dato.SetValor(int(celda.registro)); break;
        case dllUInt: dato.SetValor(unsigned(celda.registro)); break;
        case dllBool: dato.SetValor(quint8(celda.registro) ? 1 : 0); break;
        default: LeeNumeroDll(tipo, &celda, dato); break;
        }
    }
}

} // namespace

struct ZCDllRun::Funcion
{
    QByteArray simbolo;
    // One for each declared parameter, dllVoid included, as the number of arguments is checked
    // against it.
    std::vector<qint8> parametros;
    int retorno = dllVoid;
    // False when the return type is unknown or libffi refuses the signature; the function is then
    // found but not called.
    bool sePuedeLlamar = false;
    ffi_cif cif;
    std::vector<ffi_type*> tipos; ///< without parameters of no type; the cif points into it
    std::atomic<void (*)()> entrada{nullptr};
};

ZCDllRun::ZCDllRun() = default;
ZCDllRun::~ZCDllRun() = default;

ZCDllRun::ZCDllRun(const ZCMapObjeto* libreria, const QString& servidor)
    : m_fichero(libreria->GetNombres().GetCurrentString(true)), m_id(libreria->GetIdentificador().GetTexto()),
      m_servidor(servidor)
{
    QList<const ZCMapObjeto*> funciones;
    libreria->GetObjetos(moDllFuncion, funciones);
    for (const ZCMapObjeto* objeto : qAsConst(funciones)) {
        // On the heap, so that its address never changes: an atomic cannot be moved, and the map
        // may be rearranged freely around it.
        auto funcion = std::make_unique<Funcion>();
        funcion->simbolo = objeto->GetNombres().GetCurrentString(true).toLatin1();
        funcion->retorno = GetRetornoDllFuncion(objeto);
        QList<const ZCMapObjeto*> parametros;
        objeto->GetObjetos(moDllFuncionParam, parametros);
        for (const ZCMapObjeto* parametro : qAsConst(parametros)) {
            const int tipo = GetTipoDllFuncionParam(parametro);
            funcion->parametros.push_back(qint8(tipo));
            if (tipo != dllVoid && TipoFfi(tipo))
                funcion->tipos.push_back(TipoFfi(tipo));
        }
        // Prepared only when tipos is complete, because the cif keeps the address of its data, and
        // a later push_back could move that.
        funcion->sePuedeLlamar =
            TipoFfi(funcion->retorno) &&
            ffi_prep_cif(&funcion->cif, ConvencionFfi(GetConvencionDllFuncion(objeto)), unsigned(funcion->tipos.size()),
                         TipoFfi(funcion->retorno), funcion->tipos.data()) == FFI_OK;
        m_funciones[objeto->GetIdentificador().GetID()] = std::move(funcion);
    }
}

ZCDllRun::Funcion* ZCDllRun::Busca(const ZCIdentificadorPrimario& id) const
{
    const auto i = m_funciones.find(id.GetID());
    return i == m_funciones.end() ? nullptr : i->second.get();
}

void ZCDllRun::AseguraLib()
{
    // Resuelve already holds this mutex when it calls, hence a recursive one.
    const std::lock_guard<std::recursive_mutex> guarda(m_mutex);
    // The object stays even if loading fails, so that the search and its message come only once.
    if (m_libreria)
        return;
    m_libreria = std::make_unique<QLibrary>();
    QString carpeta, ruta;
    // What lies in that folder is executed, so that a name must not lead out of it.
    if (!m_servidor.isEmpty() && GetPathDirCacheCajasServer(m_servidor, carpeta) &&
        RutaSegura(carpeta, m_fichero, ruta)) {
        m_libreria->setFileName(ruta);
        if (m_libreria->load())
            return;
    }
    // Without a usable file in the server's folder the bare name is tried, which QLibrary looks
    // for where the system keeps its libraries.
    m_libreria->setFileName(m_fichero);
    if (!m_fichero.isEmpty() && m_libreria->load())
        return;
    SendMensajeError(QCoreApplication::translate("QObject", "No se ha podido cargar la librería\nNombre: %1\nID: %2")
                         .arg(m_fichero, m_id));
}

/// A symbol that is not there is looked for again each time: the library may have come meanwhile.
void (*ZCDllRun::Resuelve(Funcion& funcion))()
{
    // The usual way once the symbol is known, without the lock; the acquire pairs with the release
    // that stores the address.
    if (const auto entrada = funcion.entrada.load(std::memory_order_acquire))
        return entrada;
    const std::lock_guard<std::recursive_mutex> guarda(m_mutex);
    AseguraLib();
    const auto entrada = m_libreria->resolve(funcion.simbolo.constData());
    funcion.entrada.store(entrada, std::memory_order_release);
    return entrada;
}

void (*ZCDllRun::GetFuncion(const ZCIdentificadorPrimario& id))()
{
    Funcion* funcion = Busca(id);
    return funcion ? Resuelve(*funcion) : nullptr;
}

// Finding the addresses ahead spares later calls the lock.
void ZCDllRun::ResolverAllFunciones()
{
    for (const auto& funcion : m_funciones)
        Resuelve(*funcion.second);
}

ZCDato ZCDllRun::RunFuncion(const ZCIdentificadorPrimario& id, const QList<ZCDato>& argumentos)
{
    // The other overload reads its arguments side by side from a pointer, so they are copied into
    // a vector. Its answer is dropped: an unknown function gives an empty ZCDato here.
    const std::vector<ZCDato> juntos(argumentos.begin(), argumentos.end());
    ZCDato resultado;
    RunFuncion(id, juntos.data(), int(juntos.size()), resultado);
    return resultado;
}

// False means an unknown id or a wrong number of arguments. A function that cannot be resolved or
// called answers true, with an empty result.
bool ZCDllRun::RunFuncion(const ZCIdentificadorPrimario& id, const ZCDato* argumentos, int n, ZCDato& resultado)
{
    resultado = ZCDato();
    Funcion* funcion = Busca(id);
    if (!funcion || n != int(funcion->parametros.size()))
        return false;
    void (*entrada)() = Resuelve(*funcion);
    if (!entrada || !funcion->sePuedeLlamar)
        return true;

    // Given their full size at once, since valores keeps the addresses of the cells. In apuntadas
    // stand the numbers that pointer arguments point to.
    QVarLengthArray<Celda, 8> celdas(n), apuntadas(n);
    QVarLengthArray<void*, 8> valores;
    std::vector<QByteArray> textos;
    for (int i = 0; i < n; ++i) {
        const int tipo = funcion->parametros[i];
        Celda& celda = celdas[i];
        // The same test as in the constructor: what has no entry in tipos must have none in
        // valores, or the later arguments would shift.
        if (tipo == dllVoid || !TipoFfi(tipo))
            continue;
        if (tipo == dllChar || tipo == dllUChar) {
            const QByteArray texto = argumentos[i].GetTexto().left(1).toLatin1();
            celda.i8 = texto.isEmpty() ? 0 : texto.at(0);
        } else if (EsTextoDll(tipo)) {
            // The pointer is to the characters, which stay in place when the vector grows. What
            // the function writes through its pointer arguments is not copied back to them.
            textos.push_back(argumentos[i].GetTexto().toLatin1());
            celda.puntero = textos.back().data();
        } else if (EsPunteroDll(tipo)) {
            PonNumero(Apuntado(tipo), argumentos[i], apuntadas[i]);
            celda.puntero = &apuntadas[i];
        } else {
            PonNumero(tipo, argumentos[i], celda);
        }
        valores.append(&celda);
    }
    // libffi wants room for a whole ffi_arg even when the result is a single char; the union has
    // it.
    Celda vuelta;
    vuelta.u64 = 0;
    ffi_call(&funcion->cif, entrada, &vuelta, valores.data());
    // Read while textos and apuntadas still live, as a function may answer a pointer to one of its
    // own arguments.
    LeeResultado(funcion->retorno, vuelta, resultado);
    return true;
}
