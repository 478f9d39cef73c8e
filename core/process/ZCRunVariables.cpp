#include "core/process/ZCRunVariables.h"

#include "core/kinds/Variable.h"
#include "core/values/Flujo.h"

#include <QDataStream>

#include <algorithm>

namespace {

constexpr int MaximoElementos = 10000000;

/// What begins an entry of the stream of changed variables.
enum EMarca : qint8 { marcaFin = 0, marcaDato = 1, marcaArray = 2 };

ZCDato::Tipo TipoDeDato(EMITipoVariable tipo)
{
    switch (tipo) {
    case tvAlfabetico: return ZCDato::Texto;
    case tvFecha: return ZCDato::Fecha;
    case tvHora: return ZCDato::Hora;
    case tvTiempo: return ZCDato::Tiempo;
    default: return ZCDato::Numero;
    }
}

} // namespace

ZCRunVariables::ZCRunVariables(const ZCContenedorMapObjetos* propietario) : m_propietario(propietario)
{
    if (const auto* objeto = dynamic_cast<const ZCMapObjeto*>(propietario))
        m_propietario = objeto->GetObjetoPrincipal();
    if (const ZCSubcaja* variables = m_propietario ? m_propietario->GetSubcaja(moVariable) : nullptr) {
        for (const ZCMapObjeto* variable : *variables)
            GetDato(variable);
    }
}

ZCRunVariables::~ZCRunVariables()
{
    qDeleteAll(m_datos);
    for (QList<ZCDato*>* array : qAsConst(m_arrays))
        qDeleteAll(*array);
    qDeleteAll(m_arrays);
}

ZCDato* ZCRunVariables::GetDato(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_datos.value(id);
}

ZCDato* ZCRunVariables::GetDato(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCDato*>* array = m_arrays.value(id);
    return array && indice >= 0 && indice < MaximoElementos && Crece(*array, id, indice + 1) ? array->at(indice)
                                                                                             : nullptr;
}

void ZCRunVariables::SetDato(const ZCIdentificadorPrimario& id, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    if (ZCDato* dato = m_datos.value(id)) {
        dato->SetValorOnly(valor);
        Marca(id);
    }
}

bool ZCRunVariables::SetDato(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    ZCDato* dato = ZCRunVariables::GetDato(id, indice);
    if (!dato)
        return false;
    dato->SetValorOnly(valor);
    Marca(id);
    return true;
}

bool ZCRunVariables::EsVariable(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return GetDato(id) || m_arrays.contains(id);
}

bool ZCRunVariables::LeeDato(const ZCIdentificadorPrimario& id, ZCDato& valor) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const ZCDato* dato = GetDato(id);
    if (dato)
        valor = *dato;
    return dato;
}

bool ZCRunVariables::LeeDato(const ZCIdentificadorPrimario& id, int indice, ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const ZCDato* dato = GetDato(id, indice);
    if (dato)
        valor = *dato;
    return dato;
}

bool ZCRunVariables::LeeArray(const ZCIdentificadorPrimario& id, QList<ZCDato>& valores) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const QList<ZCDato*>* array = m_arrays.value(id);
    if (!array)
        return false;
    valores.clear();
    valores.reserve(array->size());
    for (const ZCDato* dato : *array)
        valores.append(*dato);
    return true;
}

ZCDato* ZCRunVariables::GetDato(const ZCMapObjeto* variable)
{
    const ZCIdentificadorPrimario& id = variable->GetIdentificador();
    if (!GetArrayVariable(variable)) {
        ZCDato*& dato = m_datos[id];
        if (!dato)
            dato = NewDato(variable);
        return dato;
    }
    QList<ZCDato*>*& array = m_arrays[id];
    if (!array) {
        array = new QList<ZCDato*>;
        for (int i = GetDimensionesVariable(variable); i > 0; --i)
            array->append(NewDato(variable));
    }
    return array->isEmpty() ? nullptr : array->first();
}

ZCDato* ZCRunVariables::GetDato(const ZCMapObjeto* variable, int indice)
{
    if (!GetArrayVariable(variable) || indice < 0)
        return nullptr;
    GetDato(variable);
    return ZCRunVariables::GetDato(variable->GetIdentificador(), indice);
}

ZCDato* ZCRunVariables::NewDato(const ZCMapObjeto* variable)
{
    auto* dato = new ZCDato;
    if (variable)
        dato->ResetTo(TipoDeDato(GetTipoVariable(variable)));
    return dato;
}

void ZCRunVariables::IncrementaDato(const ZCIdentificadorPrimario& id)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    ZCDato valor;
    if (LeeDato(id, valor))
        SetDato(id, ++valor);
}

bool ZCRunVariables::IncrementaDato(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    ZCDato valor;
    return LeeDato(id, indice, valor) && SetDato(id, indice, ++valor);
}

int ZCRunVariables::GetSizeArray(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const QList<ZCDato*>* array = m_arrays.value(id);
    return array ? array->size() : 0;
}

bool ZCRunVariables::OrdenarArray(const ZCIdentificadorPrimario& id, EMIOrdenInstruccion orden)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCDato*>* array = m_arrays.value(id);
    if (!array)
        return false;
    // Stable, which also bears values that have no order, such as one that is no number.
    if (orden == oiAscendente)
        std::stable_sort(array->begin(), array->end(), [](const ZCDato* a, const ZCDato* b) { return *a < *b; });
    else
        std::stable_sort(array->begin(), array->end(), [](const ZCDato* a, const ZCDato* b) { return *a > *b; });
    return true;
}

bool ZCRunVariables::AppendDatoArray(const ZCIdentificadorPrimario& id, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_arrays.contains(id) && ZCRunVariables::SetDato(id, GetSizeArray(id), valor);
}

bool ZCRunVariables::InsertDatoArray(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCDato*>* array = m_arrays.value(id);
    if (!array || indice < 0 || indice >= MaximoElementos || array->size() >= MaximoElementos ||
        !Crece(*array, id, indice))
        return false;
    ZCDato* dato = NewDato(Declaracion(id));
    dato->SetValorOnly(valor);
    array->insert(indice, dato);
    Marca(id);
    return true;
}

bool ZCRunVariables::DeleteDatoArray(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCDato*>* array = m_arrays.value(id);
    if (!array || indice < 0 || indice >= array->size())
        return false;
    delete array->takeAt(indice);
    Marca(id);
    return true;
}

bool ZCRunVariables::DeleteAllArray(const ZCIdentificadorPrimario& id)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCDato*>* array = m_arrays.value(id);
    if (!array)
        return false;
    if (!array->isEmpty()) {
        qDeleteAll(*array);
        array->clear();
        Marca(id);
    }
    return true;
}

void ZCRunVariables::SaveVariablesModificadas(QByteArray& bytes)
{
    bytes.clear();
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(VersionFlujo);
    for (auto i = m_modificados.cbegin(); i != m_modificados.cend(); ++i) {
        const ZCIdentificadorPrimario& id = i.key();
        const ZCMapObjeto* declaracion = Declaracion(id);
        if (!declaracion)
            continue;
        if (!GetArrayVariable(declaracion)) {
            if (const ZCDato* dato = GetDato(id))
                salida << qint8(marcaDato) << id << *dato;
        } else if (const QList<ZCDato*>* array = m_arrays.value(id)) {
            salida << qint8(marcaArray) << id << qint32(array->size());
            for (const ZCDato* dato : *array)
                salida << *dato;
        }
    }
    salida << qint8(marcaFin);
}

void ZCRunVariables::LoadVariablesModificadas(const QByteArray& bytes)
{
    QDataStream entrada(bytes);
    entrada.setVersion(VersionFlujo);
    // A value is at least its type and one byte.
    constexpr int MinimoDato = 2;
    for (;;) {
        qint8 marca = marcaFin;
        entrada >> marca;
        if (entrada.status() != QDataStream::Ok || (marca != marcaDato && marca != marcaArray))
            return;
        ZCIdentificadorPrimario id;
        entrada >> id;
        ZCDato dato;
        if (marca == marcaDato) {
            if (!dato.LoadBinary(entrada))
                return;
            if (ZCDato* propio = m_datos.value(id))
                *propio = dato;
            continue;
        }
        const qint32 n = LeeCuenta<qint32>(entrada, MinimoDato);
        QList<ZCDato*>* array = m_arrays.value(id);
        if (entrada.status() != QDataStream::Ok)
            return;
        if (array) {
            qDeleteAll(*array);
            array->clear();
        }
        for (qint32 i = 0; i < n; ++i) {
            if (!dato.LoadBinary(entrada))
                return;
            if (array)
                array->append(new ZCDato(dato));
        }
    }
}

void ZCRunVariables::SetDatosFrom(const ZCRunVariables& otras)
{
    const Valores valores = otras.GetValores();
    for (auto i = valores.datos.cbegin(); i != valores.datos.cend(); ++i)
        SetDato(i.key(), i.value());
    for (auto i = valores.arrays.cbegin(); i != valores.arrays.cend(); ++i) {
        DeleteAllArray(i.key());
        for (const ZCDato& valor : i.value())
            AppendDatoArray(i.key(), valor);
    }
}

ZCRunVariables::Valores ZCRunVariables::GetValores() const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Valores valores;
    for (auto i = m_datos.cbegin(); i != m_datos.cend(); ++i)
        valores.datos.insert(valores.datos.cend(), i.key(), *i.value());
    for (auto i = m_arrays.cbegin(); i != m_arrays.cend(); ++i)
        LeeArray(i.key(), valores.arrays[i.key()]);
    valores.modificados = m_modificados;
    return valores;
}

void ZCRunVariables::SetValores(const Valores& valores)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    for (auto i = valores.datos.cbegin(); i != valores.datos.cend(); ++i)
        *m_datos.value(i.key()) = i.value();
    for (auto i = valores.arrays.cbegin(); i != valores.arrays.cend(); ++i) {
        QList<ZCDato*>& array = *m_arrays.value(i.key());
        qDeleteAll(array);
        array.clear();
        for (const ZCDato& valor : i.value())
            array.append(new ZCDato(valor));
    }
    m_modificados = valores.modificados;
    m_modificado = !m_modificados.isEmpty();
}

const ZCMapObjeto* ZCRunVariables::Declaracion(const ZCIdentificadorPrimario& id) const
{
    return m_propietario ? m_propietario->GetObjeto(moVariable, id) : nullptr;
}

bool ZCRunVariables::Crece(QList<ZCDato*>& array, const ZCIdentificadorPrimario& id, int n) const
{
    if (n > MaximoElementos)
        return false;
    if (array.size() < n) {
        const ZCMapObjeto* declaracion = Declaracion(id);
        array.reserve(n);
        while (array.size() < n)
            array.append(NewDato(declaracion));
    }
    return true;
}

void ZCRunVariables::Marca(const ZCIdentificadorPrimario& id)
{
    m_modificado = true;
    m_modificados[id] = true;
}
