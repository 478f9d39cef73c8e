/*
 * Stores the local variables of a run by identifier, each as one value or as an array of values
 * that it owns. The constructor creates them from their declarations; later writes convert the
 * value to the type of the variable and go through Marca, which records the change. Those marks
 * decide what SaveVariablesModificadas writes and LoadVariablesModificadas applies in another
 * store. GetValores and SetValores take and restore a snapshot. Operations by identifier hold a
 * recursive mutex, because they call one another while they have it.
 */
#include "core/process/ZCRunVariables.h"

#include "core/formula/FormulaNombres.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/Variable.h"
#include "core/values/Flujo.h"

#include <QDataStream>

#include <algorithm>

namespace {

// The most elements an array may have, so the highest index is 9999999. It keeps a wrong index
// from filling the memory and index + 1 from overflowing.
constexpr int MaximoElementos = 10000000;

/// What begins an entry of the stream of changed variables.
enum EMarca : qint8 { marcaFin = 0, marcaDato = 1, marcaArray = 2 };

// Every type without a case of its own is kept as a number.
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

/// A text from which the date can be read again.
void Toma(ZCDato& dato, const ZCDato& valor)
{
    // The type of the target decides, not that of the value: a date put into a text variable is
    // written with its century.
    if (dato.GetTipo() == ZCDato::Texto)
        dato.SetTexto(valor.GetTextoConSiglo());
    else
        dato.SetValorOnly(valor);
}

} // namespace

ZCRunVariables::ZCRunVariables(const ZCContenedorMapObjetos* propietario) : m_propietario(propietario)
{
    // When the owner is an object, the variables are those of its main object; a box declares its
    // own. Without an owner the store stays empty.
    if (const auto* objeto = dynamic_cast<const ZCMapObjeto*>(propietario))
        m_propietario = objeto->GetObjetoPrincipal();
    if (const ZCSubcaja* variables = m_propietario ? m_propietario->GetSubcaja(moVariable) : nullptr) {
        for (const ZCMapObjeto* variable : *variables)
            GetDato(variable);
    }
}

ZCRunVariables::~ZCRunVariables()
{
    for (const Variable& variable : qAsConst(m_variables)) {
        delete variable.dato;
        if (variable.array)
            qDeleteAll(*variable.array);
        delete variable.array;
    }
}

ZCRunVariables::Variable* ZCRunVariables::Busca(const ZCIdentificadorPrimario& id) const
{
    const auto variable = m_variables.find(id);
    return variable != m_variables.end() ? &*variable : nullptr;
}

ZCRunVariables::Variable* ZCRunVariables::BuscaArray(const ZCIdentificadorPrimario& id) const
{
    Variable* variable = Busca(id);
    return variable && variable->array ? variable : nullptr;
}

// An array is found too, but its single value is null, so the answer is null as for an unknown
// variable.
ZCDato* ZCRunVariables::GetDato(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const Variable* variable = Busca(id);
    return variable ? variable->dato : nullptr;
}

ZCDato* ZCRunVariables::GetDato(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const Variable* variable = BuscaArray(id);
    // Index 4 in an array of 2 asks Crece for 5 elements, so three empty ones are added and the
    // last is returned. The limit is checked before 1 is added.
    return variable && indice >= 0 && indice < MaximoElementos && Crece(*variable->array, id, indice + 1)
               ? variable->array->at(indice)
               : nullptr;
}

void ZCRunVariables::SetDato(const ZCIdentificadorPrimario& id, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Variable* variable = Busca(id);
    // An unknown variable or an array is passed over silently; the indexed form reports it with
    // false.
    if (variable && variable->dato) {
        Toma(*variable->dato, valor);
        Marca(*variable);
    }
}

bool ZCRunVariables::SetDato(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // Named with its class so that the call is not virtual: the element is the one of this store,
    // which Marca then records.
    ZCDato* dato = ZCRunVariables::GetDato(id, indice);
    if (!dato)
        return false;
    Toma(*dato, valor);
    Marca(*Busca(id));
    return true;
}

bool ZCRunVariables::EsVariable(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // GetDato may be overridden and know more variables; Busca adds the arrays, for which GetDato
    // gives null.
    return GetDato(id) || Busca(id);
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
    const ZCDato* dato = ZCRunVariables::GetDato(id, indice); // never what another store does for it under the lock
    if (dato)
        valor = *dato;
    return dato;
}

bool ZCRunVariables::LeeArray(const ZCIdentificadorPrimario& id, QList<ZCDato>& valores) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const Variable* variable = BuscaArray(id);
    if (!variable)
        return false;
    // Cleared only once the array is found, so on false the caller's list is unchanged.
    valores.clear();
    valores.reserve(variable->array->size());
    for (const ZCDato* dato : qAsConst(*variable->array))
        valores.append(*dato);
    return true;
}

ZCDato* ZCRunVariables::GetDato(const ZCMapObjeto* variable)
{
    // Creates the entry when the variable is not known yet. The map is changed without the lock,
    // hence only for a thread that has the store to itself.
    Variable& propia = m_variables[variable->GetIdentificador()];
    if (!GetArrayVariable(variable)) {
        if (!propia.dato)
            propia.dato = NewDato(variable);
        return propia.dato;
    }
    if (!propia.array) {
        propia.array = new QList<ZCDato*>;
        // The array starts with as many empty elements as the declaration gives; with a dimension
        // of 0 it is empty and the answer is null.
        for (int i = GetDimensionesVariable(variable); i > 0; --i)
            propia.array->append(NewDato(variable));
    }
    return propia.array->isEmpty() ? nullptr : propia.array->first();
}

ZCDato* ZCRunVariables::GetDato(const ZCMapObjeto* variable, int indice)
{
    if (!GetArrayVariable(variable) || indice < 0)
        return nullptr;
    // Called for its effect: it creates the array if it is missing, so that the search by
    // identifier finds it.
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

// Adds one to a copy and writes it back through SetDato, so the change is converted and marked.
// The lock spans both steps, or an increment of another thread in between would be lost.
void ZCRunVariables::IncrementaDato(const ZCIdentificadorPrimario& id)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    ZCDato valor;
    if (LeeDato(id, valor))
        SetDato(id, ++valor);
}

// Reading makes the array grow, so an index beyond the end counts up from an empty element.
bool ZCRunVariables::IncrementaDato(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    ZCDato valor;
    return LeeDato(id, indice, valor) && SetDato(id, indice, ++valor);
}

void ZCRunVariables::DejaSinRespuesta(const ZCIdentificadorPrimario& id, const ZCMapObjeto* pregunta)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // A value that has been written counts as the answer, so the question is dropped. Otherwise it
    // stays until Marca clears it.
    if (Variable* variable = Busca(id))
        variable->sinRespuesta = variable->modificada ? nullptr : pregunta;
}

const ZCMapObjeto* ZCRunVariables::GetSinRespuesta(const QString& formula) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // The order of a hash is not fixed: when the formula names several unanswered variables, any
    // of their questions may be returned.
    for (auto i = m_variables.cbegin(); i != m_variables.cend(); ++i)
        if (i->sinRespuesta && FormulaNombres::PuedeNombrar(formula, i.key().GetID()))
            return i->sinRespuesta;
    return nullptr;
}

int ZCRunVariables::GetSizeArray(const ZCIdentificadorPrimario& id) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const Variable* variable = BuscaArray(id);
    return variable ? variable->array->size() : 0;
}

bool ZCRunVariables::OrdenarArray(const ZCIdentificadorPrimario& id, EMIOrdenInstruccion orden)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const Variable* variable = BuscaArray(id);
    if (!variable)
        return false;
    // Texts follow MenorEnOrden, other types their own comparison; the type of the first operand
    // decides.
    const auto menor = [](const ZCDato* a, const ZCDato* b) {
        return a->GetTipo() == ZCDato::Texto ? MenorEnOrden(a->GetTexto(), b->GetTexto()) : *a < *b;
    };
    // Stable, which also bears values that have no order, such as one that is no number.
    std::stable_sort(variable->array->begin(), variable->array->end(), [&](const ZCDato* a, const ZCDato* b) {
        // Descending swaps the operands instead of negating the result, since a negated "less"
        // would call equal elements smaller than each other. The pointers are moved, not the
        // values, so a pointer to an element still leads to the same value.
        return orden == oiAscendente ? menor(a, b) : menor(b, a);
    });
    return true;
}

bool ZCRunVariables::AppendDatoArray(const ZCIdentificadorPrimario& id, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // Writes one place beyond the end, which makes the array grow by one. A full array gives
    // false.
    return BuscaArray(id) && ZCRunVariables::SetDato(id, GetSizeArray(id), valor);
}

bool ZCRunVariables::InsertDatoArray(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Variable* variable = BuscaArray(id);
    // The gap before the index is filled first: inserting at 5 into an array of 2 grows it to 5
    // and ends with 6. The size is checked as well because the insertion itself adds one more.
    if (!variable || indice < 0 || indice >= MaximoElementos || variable->array->size() >= MaximoElementos ||
        !Crece(*variable->array, id, indice))
        return false;
    ZCDato* dato = NewDato(Declaracion(id));
    Toma(*dato, valor);
    variable->array->insert(indice, dato);
    Marca(*variable);
    return true;
}

bool ZCRunVariables::DeleteDatoArray(const ZCIdentificadorPrimario& id, int indice)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Variable* variable = BuscaArray(id);
    if (!variable || indice < 0 || indice >= variable->array->size())
        return false;
    delete variable->array->takeAt(indice);
    Marca(*variable);
    return true;
}

bool ZCRunVariables::DeleteAllArray(const ZCIdentificadorPrimario& id)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Variable* variable = BuscaArray(id);
    if (!variable)
        return false;
    // An array that was empty already is not marked as changed.
    if (!variable->array->isEmpty()) {
        qDeleteAll(*variable->array);
        variable->array->clear();
        Marca(*variable);
    }
    return true;
}

void ZCRunVariables::SaveVariablesModificadas(QByteArray& bytes)
{
    bytes.clear();
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(VersionFlujo);
    QList<ZCIdentificadorPrimario> ids = m_variables.keys();
    // Sorted because the hash has no fixed order; equal contents thus give equal bytes.
    std::sort(ids.begin(), ids.end());
    for (const ZCIdentificadorPrimario& id : qAsConst(ids)) {
        const Variable& variable = *Busca(id);
        if (!variable.modificada)
            continue;
        if (variable.array) {
            // An array goes out whole, even if one element changed: mark, identifier, count, then
            // the elements. Saving does not reset the marks of change.
            salida << qint8(marcaArray) << id << qint32(variable.array->size());
            for (const ZCDato* dato : qAsConst(*variable.array))
                salida << *dato;
        } else if (const ZCDato* dato = GetDato(id)) {
            salida << qint8(marcaDato) << id << *dato;
        }
    }
    // Always written, so that without changes the stream is just this byte.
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
        // The end mark, an unknown mark and a broken stream all end the reading; what came before
        // stays applied.
        if (entrada.status() != QDataStream::Ok || (marca != marcaDato && marca != marcaArray))
            return;
        ZCIdentificadorPrimario id;
        entrada >> id;
        const Variable* variable = Busca(id);
        ZCDato dato;
        // The value is read even if nobody here declares the variable, since the next entry begins
        // only after it.
        if (marca == marcaDato) {
            if (!dato.LoadBinary(entrada))
                return;
            // Assigned directly and not through SetDato, so loading does not mark the variable as
            // changed.
            if (variable && variable->dato)
                *variable->dato = dato;
            continue;
        }
        const qint32 n = LeeCuenta<qint32>(entrada, MinimoDato);
        if (entrada.status() != QDataStream::Ok)
            return;
        // Null for an unknown variable or one that is no array here; its elements are then read
        // and dropped.
        QList<ZCDato*>* array = variable ? variable->array : nullptr;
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
    // The copy is complete before this store is touched, so the locks of both are never held
    // together and two runs copying from each other cannot block.
    const Valores suyos = otras.GetValores();
    for (const Valores::Valor& valor : suyos.valores) {
        ZCDato aqui;
        if (!valor.esArray) {
            // What nobody has written is not written here either.
            if (valor.modificado || !LeeDato(valor.id, aqui) || aqui != valor.dato)
                SetDato(valor.id, valor.dato);
        } else if (DeleteAllArray(valor.id)) {
            for (const ZCDato& elemento : valor.array)
                AppendDatoArray(valor.id, elemento);
        }
    }
}

ZCRunVariables::Valores ZCRunVariables::GetValores() const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    Valores valores;
    valores.valores.reserve(m_variables.size());
    for (auto i = m_variables.cbegin(); i != m_variables.cend(); ++i) {
        Valores::Valor valor{i.key(), bool(i->array), i->modificada, i->dato ? *i->dato : ZCDato(), {}};
        if (i->array)
            LeeArray(i.key(), valor.array);
        valores.valores.append(valor);
    }
    return valores;
}

void ZCRunVariables::SetValores(const Valores& valores)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // Built anew from the marks in the snapshot. The values are assigned without Marca, which
    // would mark everything as changed.
    m_modificado = false;
    for (const Valores::Valor& valor : valores.valores) {
        Variable* variable = Busca(valor.id);
        if (!variable)
            continue;
        if (variable->dato)
            *variable->dato = valor.dato;
        if (variable->array) {
            // Elements are replaced by new ones, so earlier pointers to them are no longer valid;
            // a single value keeps its address.
            qDeleteAll(*variable->array);
            variable->array->clear();
            for (const ZCDato& elemento : valor.array)
                variable->array->append(new ZCDato(elemento));
        }
        variable->modificada = valor.modificado;
        m_modificado |= valor.modificado;
    }
}

QMapIterator<ZCIdentificadorPrimario, ZCDato*> ZCRunVariables::GetIteratorDatos() const
{
    QMap<ZCIdentificadorPrimario, ZCDato*> datos;
    for (auto i = m_variables.cbegin(); i != m_variables.cend(); ++i) {
        if (i->dato)
            datos[i.key()] = i->dato;
    }
    // The iterator keeps its own share of the map, so it outlives this local one. The values it
    // points to still belong to the store.
    return datos;
}

QMapIterator<ZCIdentificadorPrimario, QList<ZCDato*>*> ZCRunVariables::GetIteratorArrays() const
{
    QMap<ZCIdentificadorPrimario, QList<ZCDato*>*> arrays;
    for (auto i = m_variables.cbegin(); i != m_variables.cend(); ++i) {
        if (i->array)
            arrays[i.key()] = i->array;
    }
    return arrays;
}

const ZCMapObjeto* ZCRunVariables::Declaracion(const ZCIdentificadorPrimario& id) const
{
    // Null without an owner or a declaration; NewDato then makes a value without setting a type.
    return m_propietario ? m_propietario->GetObjeto(moVariable, id) : nullptr;
}

bool ZCRunVariables::Crece(QList<ZCDato*>& array, const ZCIdentificadorPrimario& id, int n) const
{
    if (n > MaximoElementos)
        return false;
    if (array.size() < n) {
        // Looked up only when something is to be added, as most accesses stay within the array.
        const ZCMapObjeto* declaracion = Declaracion(id);
        while (array.size() < n)
            array.append(NewDato(declaracion));
    }
    return true;
}

// Every write by identifier ends here. The mark on the variable selects it for saving, the one on
// the store answers IsModified, and a written value settles an open question.
void ZCRunVariables::Marca(Variable& variable)
{
    m_modificado = true;
    variable.modificada = true;
    variable.sinRespuesta = nullptr;
}
