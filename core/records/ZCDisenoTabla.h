#pragma once

#include "core/kinds/Campo.h"
#include "core/model/ZCFormula.h"

#include <QHash>
#include <QStringList>
#include <QVector>

#include <memory>

enum EMIModoBuscarCampo : int;
enum EMITipoCampo : int;
enum EMITipoCampoObjeto : int;
enum EMITipoIndice : int;
enum EMITipoTabla : int;
class ZCMapObjeto;

/// One part of an index key, ready to be packed.
struct ZCDisenoParte
{
    int campo = -1;       ///< position of the field; -1 when it is not there, or reached by a path
    QString ruta;         ///< of a complex index: the path to the field from the primary table
    ZCFormula formula;    ///< in place of a field
    bool directa = false; ///< the key takes the stored bytes of the field
    bool objeto = false;  ///< the field's content lies beside the record
    EMITipoCampo tipo{};  ///< how the value is packed
    int longitud = 0;
    int decimales = 0;
    bool signo = false;
    /// Stored bytes that are 0 until somebody fills the field in, where 0 is another key. Such a number counts as 0.
    bool sinLlenarEsCero = false;
};

/// How an index makes its keys.
struct ZCDisenoIndice
{
    ZCIdentificadorPrimario id;
    EMITipoIndice tipo{};
    int longitud = 0;     ///< of a key
    int alternativas = 0; ///< the first parts that share one place; 0 unless the index is of type "Múltiples claves"
    int lugar = 0;        ///< bytes of that place
    QVector<ZCDisenoParte> partes;
    ZCFormula condicion;
    QStringList listaNegra;
    ZCFormula resolucion;   ///< of a complex index: the field that leads to the record to be found
    bool otraTabla = false; ///< that record is of another table
    bool dosDirs = false;   ///< its keys end with the number found, then that of the record they come from

    /// Length of the key made of the first parts.
    int LongitudPartes(int n) const;
    /// Parts of a key to search with: the alternatives are one.
    int PartesParaBuscar() const;
    /// The part that the j-th value of a key to search with belongs to.
    int ParteParaBuscar(int j) const { return j && alternativas > 1 ? j + alternativas - 1 : j; }
    bool EsDePalabras() const;

    static ZCDisenoIndice DeComplejo(const ZCMapObjeto* indiceComplejo);
};

/// How the records of a table lie in their bytes: offset, length, type and link of every field, the keys of every
/// index, and what depends on what. Built once from the table's objects and never changed, so that threads share it; a
/// change below the table drops it, and a record keeps the one it was made with.
class ZCDisenoTabla
{
public:
    using Puntero = std::shared_ptr<const ZCDisenoTabla>;

    /// What a changed field means for one that depends on it, as bits.
    enum EEfecto : int {
        avisa = 1,           ///< nothing is stored, but others may read this one
        limpia = 2,          ///< a master link is cleared when its parent changes
        calculaClave = 4,    ///< the stored key of an indirect link is computed anew
        calculaContenido = 8 ///< so is the initial content
    };
    struct Dependiente
    {
        int campo;
        int efectos;
    };

    struct Campo
    {
        ZCIdentificadorPrimario id;
        int posicion = 0;
        int longitud = 0;
        EMITipoCampo tipo{};
        EMITipoCampoObjeto objeto{};
        int decimales = 0;
        bool signo = false;
        bool legible = false; ///< it has bytes, and enough for its type
        /// What a number is cut to, as the whole number that is stored (its decimals included).
        __extension__ __int128 minimo = 0, maximo = 0;
        ZCFormula formula;
        ZCFormula contenidoInicial;

        EMITipoCampoPuntero enlace{};
        ZCIdentificadorRef tablaEnlazada;
        ZCIdentificadorRef tablaEstatica;
        ZCIdentificadorPrimario indice; ///< of the linked table, or for a sibling of this one
        ZCIdentificadorPrimario plural;
        QList<ZCFormula> resolucion;
        EMIModoBuscarCampo modoBuscar{};
        bool siguiente = false; ///< the sibling behind, not the one before
        int partesComunes = 0;
        QVector<int> ascendientes; ///< the fields of the parents' codes, outermost first

        QVector<Dependiente> dependientes;

        bool EsAlfabetico() const { return int(tipo) <= 5; }
        bool EsFormula() const { return int(tipo) >= 12 && int(tipo) <= 17; }
        bool EsObjeto() const { return int(tipo) == 11; }
    };

    /// The layout of a table, built when there is none; never null. Any thread.
    static Puntero De(const ZCMapObjeto* tabla);
    /// Something below the table has changed, or the table goes.
    static void Olvida(const ZCMapObjeto* tabla);

    explicit ZCDisenoTabla(const ZCMapObjeto* tabla);

    const ZCMapObjeto* GetTabla() const { return m_tabla; }
    int Longitud() const { return m_longitud; }
    int NumeroCampos() const { return m_campos.size(); }
    const Campo& GetCampo(int i) const { return m_campos.at(i); }
    /// Null outside the table.
    const Campo* BuscaCampo(int i) const { return i >= 0 && i < m_campos.size() ? &m_campos.at(i) : nullptr; }
    /// -1 when the table has none.
    int PosicionCampo(const ZCIdentificadorPrimario& id) const { return m_posiciones.value(id, -1); }
    int GetCampoCodigo() const { return m_codigo; }
    int GetCampoNombre() const { return m_nombre; }

    int NumeroIndices() const { return m_indices.size(); }
    const ZCDisenoIndice* BuscaIndice(int k) const
    {
        return k >= 0 && k < m_indices.size() ? &m_indices.at(k) : nullptr;
    }
    const ZCDisenoIndice* BuscaIndice(const ZCIdentificadorPrimario& id) const
    {
        return BuscaIndice(PosicionIndice(id));
    }
    int PosicionIndice(const ZCIdentificadorPrimario& id) const;
    int GetIndiceCodigo() const { return m_indiceCodigo; }

    /// The fields in front of the code, outermost first, which name the records that this one is below.
    const QVector<int>& GetPadresCodigo() const;
    /// Records of other tables share its code.
    bool TieneExtensiones() const;

private:
    void PonCampos();
    void PonDependientes();
    void Depende(int lector, int leido, int efecto);
    void Depende(int lector, const ZCFormula& formula, int efecto);
    void PonIndices();

    const ZCMapObjeto* m_tabla;
    int m_longitud = 1;
    int m_codigo = -1;
    int m_nombre = -1;
    int m_indiceCodigo = -1;
    QVector<Campo> m_campos;
    QHash<ZCIdentificadorPrimario, int> m_posiciones;
    QVector<ZCDisenoIndice> m_indices;
};
