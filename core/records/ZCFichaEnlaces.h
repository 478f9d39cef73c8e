#pragma once

#include "core/records/ZCFicha.h"
#include "core/records/ZCIndiceOrdenado.h"

class ZCKeyArray;

/// A record at work that finds the records its fields link to, and reads values through them. All it needs is a search
/// in its own table: a master, a sibling or a plural is searched by a record of that table. Client and server add where
/// tables are stored.
class ZCFichaEnlaces : public ZCFicha
{
    Q_OBJECT
public:
    using ZCFicha::ZCFicha;

    void CrearCalculador() override { SetCalculador(NuevoCalculador()); }
    /// Another evaluator over this record, the caller's.
    virtual ZCCalculador* NuevoCalculador() = 0;

    void GetCampo(int i, QString& valor) override;
    void GetCampo(int i, QString& valor, const QString& formato) override;
    void GetCampo(int i, ZCDecimal& valor) override;
    // Without a value these leave what they are given.
    void GetCampo(int i, QDate& valor) override;
    void GetCampo(int i, QTime& valor) override;
    void GetCampo(int i, QDateTime& valor) override;
    void GetCampo(int i, bool& valor) override;
    void GetCampo(int i, ZCDato& valor) override;
    void GetCampo(int i, QVariant& valor) override;
    /// Behind a link to a static table stands the name of its item, whatever follows. False when the path leads
    /// nowhere.
    bool GetCampo(const QString& ruta, ZCDato& valor) override;
    bool GetCampo(const QString& ruta, ZCDato& valor, const QString& formato) override;
    /// The same for a formula, which has an error when the path names no field, or one whose own formula fails.
    ZCDato LeeParaFormula(ZCCalculador&, const QString& ruta, const QString* formato);

    /// Its totals may be others by now.
    void OlvidaTotales() { m_sinTotales = GetRegistro() ? GetRegistro()->GetDir() : 0; }

    /// For who is about to read these fields: where one may be another by now, the record takes what is stored. What
    /// has been written into it stays.
    void PonTotalesAlDia(const QList<ZCIdentificadorPrimario>& leidos);

    /// The record behind all links of a path, and the field there. Null when a link leads nowhere; the field is -1 when
    /// the path names one that does not exist.
    ZCFichaEnlaces* Sigue(const QString& ruta, int& campo);

    using ZCFicha::LoadCampoObjeto;
    ZCFicha* LoadCampoObjeto(const QString& ruta, ZCIdentificadorPrimario& campo) override;

    bool ExisteEnIndice(int k) override;

    ZCFicha* TicarMaestro(const ZCIdentificadorPrimario& campo) override { return Tica(campo, clIgual, nullptr); }
    /// Any position but the equal one searches with an empty field too, and the field takes the code that is found.
    ZCFicha* TicarMaestro(const ZCIdentificadorPrimario& campo, int posicion) override
    {
        return Tica(campo, posicion, nullptr);
    }
    ZCFicha* LockTicarMaestro(const ZCIdentificadorPrimario& campo, unsigned int trn) override
    {
        return Tica(campo, clIgual, &trn);
    }
    ZCFicha* CrearFichaMaestro(const ZCIdentificadorPrimario& campo) override;
    ZCFicha* CargarHistorico(const ZCIdentificadorPrimario& plural, ZCTabladir& lista, bool progreso) override;
    /// A new record of the plural's table, the caller's.
    ZCFichaEnlaces* CrearFichaHistorico(const ZCIdentificadorPrimario& plural);
    /// The record that a link to one of a plural's records by index designates; 0 for none.
    zdir BuscaPunteroSingularPluralIndice(int i);

    /// Reads by the code that the record holds, or by another, which is written into it first.
    bool BuscaLeeCodigo(const char* codigo, int posicion);

    /// Reads the record that has these values in the first fields of an index. Of a long text a key holds the beginning
    /// only: among all that share it, the one with the same text wins, letter by letter if there is one; with
    /// `comienzo` else the first whose last value begins so. False, and the record as it was, when there is none.
    bool BuscaLeeEntera(const ZCIdentificadorPrimario& indice, const QList<ZCDato>& valores, bool comienzo);
    /// The same by a key to search with, of which that many bytes are those of the values.
    bool BuscaLeeEntera(const ZCIdentificadorPrimario& indice, const QByteArray& clave, int iguales,
                        const QList<ZCDato>& valores, bool comienzo);
    /// Reads the record of a list for which `parecido` answers most, the first of several. False, and the record is
    /// another, when none reaches `minimo`.
    bool LeeLaMasParecida(const ZCTabladir& lista, int minimo, const std::function<int()>& parecido);
    /// How well the record answers to the first values of an index, also of a complex one that finds it by what lies in
    /// itself: an EParecido, that of the value that answers worst. `misma`: its key is that of the values.
    int ParecidoA(const ZCDisenoIndice&, const QList<ZCDato>& valores, bool misma = true);
    /// These will be read: whoever has to ask somebody for records asks once for all.
    virtual void PreparaLectura(const ZCTabladir&) {}

    /// A new record of any table, the caller's; null when the table cannot be reached.
    virtual ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) = 0;
    /// Writes the record outside any transaction.
    virtual bool ModificarNoAsegurada() { return Modificar(0); }

    // Searches in the record's own table. Keys have the length of their index.
    /// 0 when there is none. Without a key by one of zeros.
    virtual zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                            QByteArray* hallada = nullptr) = 0;
    virtual bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) = 0;
    /// The records of many codes, and the keys for which there is none.
    virtual bool BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& noHalladas) = 0;
    /// Reads and locks the record of a key; false, without an exception, when it is not there or somebody holds it.
    virtual bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) = 0;

private:
    int ParecidoA(const ZCDisenoParte&, const ZCDato& valor, bool ultima, int sinSaber);
    /// Reads the record that a link designates, and locks it in a transaction.
    ZCFicha* Tica(const ZCIdentificadorPrimario& campo, int posicion, const unsigned int* trn);
    bool TicaPorCodigo(int i, ZCFichaEnlaces& maestro, int posicion, const unsigned int* trn);
    bool TicaPlural(int i, ZCFichaEnlaces& maestro, const unsigned int* trn);
    bool TicaHermano(int i, ZCFichaEnlaces& maestro, const unsigned int* trn);
    bool TicaExtension(ZCFichaEnlaces& maestro, const unsigned int* trn);
    /// The key by which the records of its plurals name this one: until another code is stored, that of before. Empty
    /// without a code.
    QByteArray GetClaveDePlurales();
    /// The record is a stored one, and its code is still the one that was read.
    bool EsComoSeLeyo() const;
    bool LeePorClave(const ZCIdentificadorPrimario& indice, const QByteArray& clave, const unsigned int* trn);
    bool LeePorNumero(zdir n, const unsigned int* trn);

    /// Object fields that hold a text are loaded when need be; null when the field is none or has no value.
    const ZCCampoObjeto* GetObjetoTexto(const ZCDisenoTabla::Campo&);
    /// Whether the field is computed, and then its value.
    bool Calcula(const ZCDisenoTabla::Campo&, ZCDato& valor);
    template<class T, class F>
    void Lee(int i, T& valor, F deDato);
    /// `error` takes that of a formula field, which is then told nowhere else.
    bool SigueRuta(const QString& ruta, ZCDato& valor, const QString* formato, QString* error = nullptr);

    zdir m_sinTotales = 0; ///< the record whose totals are to be read again
};
